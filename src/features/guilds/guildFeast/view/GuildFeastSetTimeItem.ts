import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { GuildFeastSetTimeItemUI } from '#ui/guildFeast/GuildFeastSetTimeItem';
import { GuildFeastProxy } from '../GuildFeastProxy';

/** Button for one possible opening time of the feast. */
export class GuildFeastSetTimeItem extends GuildFeastSetTimeItemUI {
  set dataSource(time: number | null) {
    if (!time) return;
    const { btnTime } = this;
    const hour = TimerUtils.format(time, 'hh:mm');
    btnTime.label = hour;
    btnTime.clickHandler = () =>
      UIHelper.showConfirmView(
        StringUtil.format(Language.feastAsk, hour),
        () => void submit(btnTime, () => GuildFeastProxy.re.sendGuildFeastSetOpenTime(time)),
      );
  }
}
