import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { EmailItemUI } from '#ui/email/item/EmailItem';
import type { EmailData } from '../../EmailData';

export class EmailItem extends EmailItemUI {
  set dataSource(email: EmailData) {
    this.txtTitle.text = email.vo.title;
    this.txtTime.text = TimerUtils.timeFormat(email.sendTime, 'yyyy-MM-dd');
    this.imgGift.visible = email.isClaimable;
    this.imgUnRead.visible = email.isUnread;
    this.imgRead.visible = !email.isUnread;
    countdown(this, email.expireTime, (left) => {
      const rest = left > 0 ? TimerUtils.leftTimer(left, Language.m243) : Language.p365;
      this.txtExpired.text = `${Language.p366}：${rest}`;
    });
  }
}
