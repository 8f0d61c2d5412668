import { GuildUtil } from '#features/guilds/guild/GuildUtil';
import { Language } from '#framework/Language';
import { showRankMedal } from '#kit/cell/showRankMedal';
import type { CmdGuildNoctivagantInfo } from '#protocol/net';
import { GuildNoctivagantJoinDetailItemUI } from '#ui/guildNoctivagant/item/GuildNoctivagantJoinDetailItem';
import { hasJoined, isRemindable, scoreOf } from '../../GuildNoctivagantProxy';
import { remind } from '../../remind';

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
    this.lbScore.text = `${scoreOf(member)}`;
    this.btnTip.label = isRemindable(reminders) ? Language.kk35 : Language.kk34;
    this.btnTip.disabled =
      !isRemindable(reminders) || !GuildUtil.canRemind({ playerId, isDone: hasJoined(member), reminders });
    this.btnTip.clickHandler = () => remind(this.btnTip, playerId);
  }
}
