/*
 * Fills one row in a list of friends and lets the player give gifts, buy more of them or open the
 * gift dialog. The handlers are set once and read `talent` at the time of a click, so a row that
 * gets another friend through `setData` acts on the new one. Gift counts and purchases go through
 * the helpers in `gifts`, which look the friend up by id.
 */
import type { PointerEvent } from '#engine/Stage';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import type { CmdGlobalTalentVO } from '#protocol/net';
import { GlobalTalentFollowTalentItemUI } from '#ui/globalTalent/item/GlobalTalentFollowTalentItem';
import { GlobalTalentCityRefMgr, GlobalTalentRefMgr } from '../../GlobalTalentRefs';
import { claimableBoxes } from '../../GlobalTalentRules';
import { buyExtraGift, extraGiftLimitQuestion, giftsLeftFor, giftsLeftText, give } from '../gifts';

/** Friend in the list of followed friends. */
export class GlobalTalentFollowTalentItem extends GlobalTalentFollowTalentItemUI {
  private talent = 0;

  constructor() {
    super();
    this.btnGive.clickHandler = (tap: PointerEvent) => {
      // With no gifts left, this button only shows a tip. Buying more is the job of `btnAdd`.
      if (giftsLeftFor(this.talent) > 0) give(tap, this.talent);
      else gameHooks.showTips(Language.p431);
    };
    this.btnAdd.clickHandler = (tap: PointerEvent) =>
      buyExtraGift(this.btnAdd, this.talent, extraGiftLimitQuestion, tap);
    this.imgQuality.mouseEnabled = true;
    this.imgQuality.on('click', this, () => pushView(this.imgQuality, 'GlobalTalentGiveGiftDialog', [this.talent]));
  }

  set dataSource(friend: CmdGlobalTalentVO) {
    this.setData(friend);
  }

  setData({ refId, levelVO, giftVO, rewardLevels }: CmdGlobalTalentVO): void {
    this.talent = refId;
    const person = TalentRefMgr.it.getTalentRefById(refId);
    const city = GlobalTalentRefMgr.it.getGlobalTalentRefById(refId)?.cityRefId ?? 0;
    // The backgrounds are numbered from 1, one above `order`; a person without a table row gets
    // background 1.
    this.imgQuality.skin = PathUtil.getItemQualityBg((person?.order ?? 0) + 1);
    this.imgTalent.skin = PathUtil.getPaintingHeadBase(refId);
    this.imgRed.visible = claimableBoxes(levelVO?.level ?? 0, rewardLevels).length > 0;
    this.lbName.text = person?.name ?? '';
    this.lbCity.text = GlobalTalentCityRefMgr.it.getGlobalTalentCityRefById(city)?.name ?? '';
    this.lbLevel.text = levelVO?.level ?? 0;
    this.lbStrength.text = giftsLeftText(refId);
    // An absent gift record counts as 0 gifts left, so the purchase button shows then too.
    this.btnAdd.visible = (giftVO?.giftCount ?? 0) <= 0;
  }
}
