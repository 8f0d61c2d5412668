import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import type { CyclicityType } from '#framework/enums/activities';
import type { Listens } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import type { Ranked } from '#kit/cell/RankRow';
import { CmdCode } from '#protocol/codes';
import { CmdMyRankDataInfo } from '#protocol/net';
import { CyclicityRankDialogUI } from '#ui/cyclicityActivity/CyclicityRankDialog';
import { CommonMyRankVO, CommonRankVO } from '../../rank/CommonRankVO';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';

const ranked = (place: CommonRankVO | CommonMyRankVO): Ranked => ({
  place: Math.max(0, place.getRank()),
  name: place.getNickname(),
  personality: place.getPlayerPersonality(),
  title: PlayerIdentityRefMgr.it.getPlayerIdentityRefById(place.getIdentityRefId())?.name ?? '',
  score: place.getValue(),
});

/** Who did most at the fair. */
export class CyclicityRankDialog extends view(CyclicityRankDialogUI)<readonly [kind: CyclicityType]> {
  protected override listens(): Listens {
    return { [CmdCode.CyclicityActivityRank]: this.show };
  }

  protected override onInitUI(): void {
    void CyclicityActivityProxy.re.sendCyclicityActivityRank(this.args[0]);
  }

  private show(): void {
    const { boxNone, list, own } = this.ui;
    const { myRank, rankInfo } = CyclicityActivityProxy.re;
    const [kind] = this.args;
    boxNone.visible = rankInfo.length === 0;
    list.array = rankInfo.map((row, index) => {
      const { playerId, serverId } = row;
      return { ...ranked(new CommonRankVO(row, kind, index + 1)), playerId, serverId };
    });
    own.show(ranked(new CommonMyRankVO(myRank ?? new CmdMyRankDataInfo(), kind)));
  }
}
