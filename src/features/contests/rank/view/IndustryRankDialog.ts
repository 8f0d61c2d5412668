import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData, type RankingTab } from '#kit/view/bindRankPage';
import { CmdRankType } from '#protocol/net';
import { IndustryRankDialogUI } from '#ui/rank/IndustryRankDialog';
import { RankProxy } from '../RankProxy';
import { ERankClassifyType } from '../RankRules';
import { RankUtils } from '../RankUtils';
import { labelledRankRow, ownLabelledRankRow } from './ranked';

type Args = readonly [kind?: number, group?: ERankClassifyType];

/** Shows a group of rankings in tabs, such as one ranking for each shop, and the selected player's outfits. */
export class IndustryRankDialog extends view(IndustryRankDialogUI)<Args> {
  protected override onInitUI(): void {
    const [kind = 0, group = ERankClassifyType.None] = this.args ?? [];
    const boards = RankUtils.getRnkSort(group, CmdRankType.popularity);
    const kinds = boards.map(({ refId, name }): RankingTab => {
      const isClosed = group === ERankClassifyType.Industry && !ownsRankedShop(refId);
      return { label: name, closed: isClosed ? Language.m27 : '', load: () => load(refId) };
    });
    bindRankPage(this.ui, kinds, RankUtils.getTypeIndex(kind, group, CmdRankType.popularity));
  }
}

/** Whether the player owns the shop that this ranking is about. Each shop has its own ranking. */
function ownsRankedShop(kind: number): boolean {
  const shop = BuildingRefMgr.it.getRefByRankType(kind);
  const level = shop && BuildingProxy.re.getIndustryInfoVO(shop.refId)?.buildBaseInfoVO.level;
  return (level ?? 0) > 0;
}

async function load(kind: number): Promise<RankingData> {
  await RankProxy.re.sendRankInfo(kind);
  return {
    rows: RankProxy.re.rankList(kind).map((row) => labelledRankRow(row)),
    own: ownLabelledRankRow(RankProxy.re.myRankVO(kind)),
  };
}
