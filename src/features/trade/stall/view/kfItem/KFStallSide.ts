import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { KFStallSideUI } from '#ui/stall/kfItem/KFStallSide';
import type { StallFightSide } from '../../KFStallBattleVO';
import { nameWithServerTag } from '../../KFStallMgr';

/** Player or guards on one side of a night market fight, with the remaining health. Used in the result views. */
export class KFStallSide extends KFStallSideUI {
  show({ player, hp }: StallFightSide): void {
    const { playerId = 0, serverId = 0, nickname = '', title = '', guildName = '', figure = '' } = player ?? {};
    const isPlayer = playerId > 0;
    this.head.visible = isPlayer;
    this.imgGuard.visible = !isPlayer;
    if (isPlayer) this.head.setData(player!.playerPersonality);
    else this.imgGuard.skin = figure ? PathUtil.getPaintingHeadBase(figure) : '';
    this.lblName.text = isPlayer ? nameWithServerTag({ serverId, playerName: nickname }) : title || nickname;
    this.lblGuild.text = guildName ? `${Language.p48}:${guildName}` : '';
    this.proHp.value = hp.left;
    this.lblHp.text = hp.text;
  }
}
