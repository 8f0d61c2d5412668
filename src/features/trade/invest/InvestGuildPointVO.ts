import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdInvestGuildPointItem, CmdInvestGuildPointVO } from '#protocol/net';

/** A stronghold (a building of the player's guild), with the goods that members have donated to it this week. */
export class InvestGuildPointVO extends BaseVO {
  pointRefId = 0;
  level = 0;
  items: readonly CmdInvestGuildPointItem[] = [];

  setData(record: CmdInvestGuildPointVO): void {
    this.copySrc(record);
  }

  getItemCount = (itemRefId: number): number =>
    longToNumber(this.items.find((item) => item.itemRefId === itemRefId)?.count);
}
