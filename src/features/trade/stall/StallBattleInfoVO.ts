import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdStallBattleInfo } from '#protocol/net';

/** Team of the player, with the stall that it holds. */
export class StallBattleInfoVO {
  constructor(
    readonly teamRefId: number,
    readonly talentRefId: readonly number[],
    readonly goldDelayCount: number,
    readonly diamondDelayCount: number,
    readonly endTime: number,
    /** Time from which the client counts further income, in full minutes. `reward` contains the income until then. */
    readonly showTime: number,
    readonly reward: ItemVO,
    /** Id of the stall that the team holds, or 0. */
    readonly stallRefId: number,
    /** Bonus on the income, in ten-thousandths. */
    readonly addition: number,
  ) {}

  static of(info: CmdStallBattleInfo): StallBattleInfoVO {
    return new StallBattleInfoVO(
      info.teamRefId,
      info.talentRefId,
      info.goldDelayCount,
      info.diamondDelayCount,
      longToNumber(info.endTime),
      longToNumber(info.showTime),
      info.reward ? ItemUtils.server2itemList([info.reward])[0]! : new ItemVO(),
      info.stallRefId,
      info.addition,
    );
  }
}
