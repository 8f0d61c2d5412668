import { RPMgr } from '#data/redpoint/RPMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { ZodiacItemUI } from '#ui/zodiac/item/ZodiacItem';
import { ZodiacMgr } from '../../ZodiacMgr';
import type { ZodiacRef } from '../../ZodiacRefs';
import { zodiacProgressText } from '../zodiacProgressText';

const COUNTRIES = 4;
const COMPLETE = '#57a74f';
const SELECTED_Y = 25;

/** Zodiac sign in a list. A tap on a locked sign shows what is required to unlock it. */
export class ZodiacItem extends ZodiacItemUI {
  private sign!: ZodiacRef;

  constructor() {
    super();
    this.on('click', this, () => gameHooks.showTips(this.lockText));
  }

  private get lockText(): string {
    return ZodiacMgr.it.getZodiacUnLockTips(this.sign.refId);
  }

  get dataSource(): ZodiacRef {
    return this.sign;
  }
  set dataSource(sign: ZodiacRef) {
    this.sign = sign;
    const complete = ZodiacMgr.it.getZodiacCompleteCount(sign.refId);
    this.lbName.text = sign.name.split('·')[0]!;
    this.imgType.skin = sign.type === 1 ? 'ui/zodiac/jwtq_txt_gong.png' : 'ui/zodiac/jwtq_txt_sheng.png';
    this.imgIcon.skin = PathUtil.getZodiacIcon(sign.icon);
    this.lbProgress.html =
      complete < COUNTRIES ? zodiacProgressText(complete, COUNTRIES) : HtmlTextUtil.color(Language.kk9, COMPLETE);
    this.box.gray = this.lockText !== '';
    RPMgr.setNode(this, RPTalentPath.zodiacItemPath(sign.refId), undefined, {
      skinType: eRpSkinType.upType,
      callback: (icon) => {
        icon.right = 0;
        icon.top = 100;
      },
    });
  }

  set selected(on: boolean) {
    this.setSelect(on);
  }

  setSelect(on: boolean): void {
    this.box.y = on ? SELECTED_Y : 0;
    this.imgBg.skin = on ? 'ui/zodiac/jwtq_img_01.png' : 'ui/zodiac/jwtq_img_02.png';
  }
}
