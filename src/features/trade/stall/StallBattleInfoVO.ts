import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdStallBattleInfo } from '#protocol/net';

/** Stall team of the player: its partners, the stall that the team holds, and the income so far. */
export class StallBattleInfoVO {
  constructor(
    readonly teamRefId: number,
    readonly talentRefId: readonly number[],
    readonly goldDelayCount: number,
    readonly diamondDelayCount: number,
    readonly endTime: number,
    /** `reward` contains the income up to this time. The client adds the income of each full minute after it. */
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
