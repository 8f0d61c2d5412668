import { GuildUtil } from '#features/guilds/guild/GuildUtil';
import { Language } from '#framework/Language';
import { showRankMedal } from '#kit/cell/showRankMedal';
import type { CmdGuildNoctivagantInfo } from '#protocol/net';
import { GuildNoctivagantJoinDetailItemUI } from '#ui/guildNoctivagant/item/GuildNoctivagantJoinDetailItem';
import { hasJoinedPatrol, isRemindable, patrolScoreOf } from '../../GuildNoctivagantProxy';
import { remindOfPatrol } from '../../remindOfPatrol';

interface Placed {
  readonly member: CmdGuildNoctivagantInfo;
  readonly place: number;
}

export class GuildNoctivagantJoinDetailItem extends GuildNoctivagantJoinDetailItemUI {
  set dataSource(row: Placed) {
    this.show(row);
  }

  private show({ member, place }: Placed): void {
    const { playerId, playerName, tipsCount: reminders, playerPersonality } = member;
    showRankMedal(this, place);
    this.head.setData(playerPersonality);
    this.imgFirst.visible = place === 1;
    this.lbName.text = playerName;
    this.txtState.html = GuildUtil.onlineLabel(member);
    this.lbScore.text = `${patrolScoreOf(member)}`;
    this.btnTip.label = isRemindable(reminders) ? Language.kk35 : Language.kk34;
    this.btnTip.disabled =
      !isRemindable(reminders) || !GuildUtil.canRemind({ playerId, isDone: hasJoinedPatrol(member), reminders });
    this.btnTip.clickHandler = () => remindOfPatrol(this.btnTip, playerId);
  }
}
