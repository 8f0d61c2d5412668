/*
 * Shows one person of a city either as a friend, with level, gifts and follow state, or as a
 * locked stranger with the condition for unlocking. `setData` keeps the table row and looks up the
 * rest in the proxies by id. The button handlers read the id from that row when clicked, so they
 * stay valid when the item gets another row.
 */
import type { PointerEvent } from '#engine/Stage';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { SoulmateRefMgr } from '#features/story/soulmate/SoulmateRefs';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView, submit } from '#kit/view/tap';
import { GlobalTalentTalentItemUI } from '#ui/globalTalent/item/GlobalTalentTalentItem';
import { GlobalTalentProxy } from '../../GlobalTalentProxy';
import { GlobalTalentCityRefMgr, type GlobalTalentRef } from '../../GlobalTalentRefs';
import { claimableBoxes } from '../../GlobalTalentRules';
import { buyExtraGift, extraGiftLimitQuestion, giftsLeftFor, giftsLeftText, give } from '../gifts';

/** Person in a city who is the player's friend, or who can become a friend. */
export class GlobalTalentItem extends GlobalTalentTalentItemUI {
  override $varName = 'GlobalTalentItem';
  private row: GlobalTalentRef | null = null;

  constructor() {
    super();
    // Both controls share one handler, because `follow` works out from the current state whether
    // to follow or unfollow.
    const follow = (tap: PointerEvent): void => this.follow(tap);
    this.btnFocus.clickHandler = follow;
    this.imgFocus.clickHandler = follow;
    this.btnGive.clickHandler = (tap: PointerEvent) => {
      // Once the gifts have run out, the same button offers to buy an extra one.
      if (giftsLeftFor(this.talent) > 0) give(tap, this.talent);
      else buyExtraGift(this.btnGive, this.talent, extraGiftLimitQuestion, tap);
    };
    this.btnAdd.clickHandler = (tap: PointerEvent) =>
      buyExtraGift(this.btnAdd, this.talent, extraGiftLimitQuestion, tap);
  }

  private get talent(): number {
    return this.row?.talentRefId ?? 0;
  }

  set dataSource(row: GlobalTalentRef) {
    this.setData(row);
  }

  setData(row: GlobalTalentRef): void {
    this.row = row;
    const { talentRefId: id, cityRefId, soulMateIntimacy } = row;
    const person = TalentRefMgr.it.getTalentRefById(id);
    const soulmate = GlobalTalentCityRefMgr.it.getGlobalTalentCityRefById(cityRefId)?.soulMateRefId ?? 0;
    const known = GlobalTalentProxy.re.getTalent(id);
    // A record of the person isn't enough: the city's soulmate must be known as well, or the
    // person is shown as locked.
    const friend = SoulmateProxy.re.getSoulmateInfo(soulmate) ? known : undefined;
    this.imgTalent.skin = PathUtil.getPaintingLargeBg({ talentId: id });
    this.imgTalent.gray = !friend;
    this.imgQuality.skin = `icon/quality/global_bg_${(person?.order ?? 0) + 1}.png`;
    this.lbName.text = person?.name ?? '';
    this.boxGive.visible = !!friend;
    for (const part of [this.imgTalent, this.imgLevel]) {
      // The handler captures the id of this row, so it has to be replaced on each call. Null
      // clears the one left by an earlier row, so that a stranger doesn't open a friend's dialog.
      part.clickHandler = friend ? () => pushView(part, 'GlobalTalentGiveGiftDialog', [id]) : null;
    }
    // For a stranger `focus` is undefined, so neither strict comparison holds and both follow
    // controls stay hidden.
    this.btnFocus.visible = friend?.focus === false;
    this.imgFocus.visible = friend?.focus === true;
    this.imgRed.visible = !!friend && claimableBoxes(friend.levelVO?.level ?? 0, friend.rewardLevels).length > 0;
    this.imgLock.visible = !friend;
    this.lbLevel.text = friend?.levelVO?.level ?? 0;
    this.lbStrength.text = giftsLeftText(id);
    const name = SoulmateRefMgr.it.getSoulmateRefById(soulmate)?.name ?? '';
    this.lbLock.text = friend ? '' : name + Language.p674 + Language.p225 + soulMateIntimacy + Language.Lang.lb52;
  }

  private follow({ currentTarget }: PointerEvent): void {
    // A person without a record gives true here, the same as a friend who isn't followed yet.
    const focus = !GlobalTalentProxy.re.getTalent(this.talent)?.focus;
    void submit(currentTarget, () => GlobalTalentProxy.re.sendGlobalTalentFocus(this.talent, focus));
  }
}
