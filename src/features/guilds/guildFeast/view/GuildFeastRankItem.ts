import type { PointerEvent } from '#engine/Stage';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import type { CmdRankDataInfo } from '#protocol/net';
import { GuildFeastRankItemUI } from '#ui/guildFeast/GuildFeastRankItem';

const MEDALS = ['ui/guild/sh_1_1.png', 'ui/guild/sh_1_2.png', 'ui/guild/sh_1_3.png'];

/** List item for a candidate in the ranking by number of votes. */
export class GuildFeastRankItem extends GuildFeastRankItemUI {
  dataSource: CmdRankDataInfo | null = null;

  constructor() {
    super();
    this.btnSee.clickHandler = (tap: PointerEvent) =>
      this.dataSource && void ManorProxy.re.visitFeastPlayerManor(tap, this.dataSource.playerId);
  }

  update(index: number): void {
    const { dataSource: row } = this;
    if (!row) return;
    const medal = MEDALS[index];
    this.imgTop.visible = !!medal;
    this.imgTop.skin = medal ?? '';
    this.imgRank.visible = !medal;
    this.lblRank.visible = !medal;
    this.lblRank.text = index + 1;
    this.playerHead.setData(row.playerPersonality);
    this.playerHead.setVip(row.vipLevel);
    this.playerHead.leadTo(row.playerId);
    this.lblName.text = row.playerName;
    this.lblVote.text = `${Language.m44} ${longToNumber(row.playerScore)}`;
  }
}
