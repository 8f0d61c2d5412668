import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import type { Ranked } from '#kit/cell/RankRow';
import { type Leader, type RankKind, rankPage } from '#kit/view/rankPage';
import { CmdRankType } from '#protocol/net';
import { IndustryRankDialogUI } from '#ui/rank/IndustryRankDialog';
import { BuildingProxy } from '../../building/BuildingProxy';
import { BuildingRefMgr } from '../../building/BuildingRefs';
import type { CommonMyRankVO, CommonRankVO } from '../CommonRankVO';
import { RankProxy } from '../RankProxy';
import { ERankClassifyType } from '../RankRefs';
import { RankUtils } from '../RankUtils';
import { askWardrobe } from './askWardrobe';

type Args = readonly [kind?: number, group?: ERankClassifyType];

/** Whose shops are furnished best, and how those people dress. */
export class IndustryRankDialog extends view(IndustryRankDialogUI)<Args> {
  protected override onInitUI(): void {
    const [kind = 0, group = ERankClassifyType.None] = this.args ?? [];
    const boards = RankUtils.getRnkSort(group, CmdRankType.popularity);
    const kinds = boards.map(({ refId, name }): RankKind => {
      const isClosed = group === ERankClassifyType.Industry && !isOpen(refId);
      return { label: name, closed: isClosed ? Language.m27 : '', load: () => load(refId) };
    });
    rankPage(this.ui, kinds, RankUtils.getTypeIndex(kind, group, CmdRankType.popularity));
  }
}

/** She compares only the shops that she has. */
function isOpen(kind: number): boolean {
  const shop = BuildingRefMgr.it.getRefByRankType(kind);
  const level = shop && BuildingProxy.re.getIndustryInfoVO(shop.refId)?.buildBaseInfoVO.level;
  return (level ?? 0) > 0;
}

async function load(kind: number) {
  await RankProxy.re.sendRankInfo(kind);
  const own = RankProxy.re.myRankVO(kind);
  return { rows: RankProxy.re.getRanks().map(leader), own: own ? ranked(own) : NOWHERE };
}

const NOWHERE: Ranked = { place: 0, name: '', personality: [], score: 0 };

const ranked = (place: CommonRankVO | CommonMyRankVO): Ranked => ({
  place: Math.max(0, place.getRank()),
  name: place.getNickname(),
  personality: place.getPlayerPersonality(),
  title: PlayerIdentityRefMgr.it.getPlayerIdentityRefById(place.getIdentityRefId())?.name ?? '',
  score: `${Language.m26} ${MathUtil.brief(place.getValue())}`,
});

const leader = (place: CommonRankVO): Leader => ({
  ...ranked(place),
  playerId: place.getPlayerId(),
  serverId: place.getServerId(),
  honour: place.getDesignation(),
  wardrobe: () => askWardrobe(place),
});
