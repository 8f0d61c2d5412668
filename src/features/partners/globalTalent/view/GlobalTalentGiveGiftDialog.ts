import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdGlobalTalentVO } from '#protocol/net';
import { GlobalTalentGiveGiftDialogUI } from '#ui/globalTalent/GlobalTalentGiveGiftDialog';
import { GlobalTalentProxy } from '../GlobalTalentProxy';
import { GlobalTalentLevelRefMgr, GlobalTalentRefMgr } from '../GlobalTalentRefs';
import { FIRST_BOX_LEVEL, levelProgress } from '../GlobalTalentRules';
import { RPGlobalTalentPath } from '../RPGlobalTalentPath';
import { btnBuyClickHandler, buyExtraGift, extraGiftQuestion, giftsLeftFor, give, strengthLimit } from './gifts';

/** Shows the player's friendship with one person, with intimacy, reward boxes and remaining gifts. */
export class GlobalTalentGiveGiftDialog extends view(GlobalTalentGiveGiftDialogUI, eOpenRefId.globalTalent)<
  readonly [talent: number]
> {
  protected override listens(): EventHandlers {
    const { GlobalTalentList, GlobalTalentGift, GlobalTalentFocus, GlobalTalentBuyGiftStrength } = CmdCode;
    return onAny([GlobalTalentList, GlobalTalentGift, GlobalTalentFocus, GlobalTalentBuyGiftStrength], this.updateUI);
  }

  private get id(): number {
    return this.args[0];
  }
  private get friend(): CmdGlobalTalentVO | undefined {
    return GlobalTalentProxy.re.getTalent(this.id);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const taps: readonly (readonly [Node, (tap: PointerEvent) => void])[] = [
      [ui.btnAdd, (tap) => buyExtraGift(ui.btnAdd, this.id, extraGiftQuestion, tap)],
      [ui.btnAdd2, btnBuyClickHandler],
      [ui.btnGive, (tap) => this.give(tap)],
      [ui.imgFollow, () => this.follow()],
      ...this.boxes.map((box, i) => [box, () => this.openBox(box, FIRST_BOX_LEVEL + i)] as const),
    ];
    for (const [control, act] of taps) {
      control.on('click', this, (tap: PointerEvent) => {
        tap.stopPropagation();
        act(tap);
      });
    }
    ui.on('click', this, () => this.destroy());
    const city = GlobalTalentRefMgr.it.getGlobalTalentRefById(this.id)?.cityRefId ?? 0;
    const callback = (icon: Node): void => void Object.assign(icon, { right: -15, top: -15 });
    for (const [i, { boxLevel }] of this.boxes.entries()) {
      RPMgr.setNode(boxLevel, RPGlobalTalentPath.boxPath(city, this.id, FIRST_BOX_LEVEL + i), undefined, { callback });
    }
  }

  private get boxes() {
    const { box2, box3, box4, box5 } = this.ui;
    return [box2, box3, box4, box5];
  }

  protected override updateUI(): void {
    const { ui, id, friend } = this;
    const strength = giftsLeftFor(id);
    ui.lbName.text = TalentRefMgr.it.getTalentRefById(id)?.name ?? '';
    ui.imgTalent.skin = PathUtil.getPaintingLargeBg({ talentId: id });
    ui.imgFollow.skin = PathUtil.getFollowIcon(friend?.focus ?? false);
    ui.lbCurIntimacy.text = friend?.levelVO?.intimacy ?? 0;
    ui.listCount.renderHandler = (cell: Image, index: number) => {
      cell.gray = index >= strength;
    };
    ui.listCount.array = Array(Math.max(strength, strengthLimit(id))).fill(id);
    ui.btnGive.gray = strength <= 0;
    ui.btnAdd.visible = strength <= 0;
    this.showBoxes();
  }

  private showBoxes(): void {
    const { ui, id, friend } = this;
    const intimacy = friend?.levelVO?.intimacy ?? 0;
    const targets = this.boxes.map(
      (_, i) => GlobalTalentLevelRefMgr.it.getGlobalTalentLevelRefById(FIRST_BOX_LEVEL + i, id)?.targetIntimacy ?? 0,
    );
    const bars = [ui.pbProgress1, ui.pbProgress2, ui.pbProgress3, ui.pbProgress4];
    for (const [i, value] of levelProgress(targets, intimacy).entries()) bars[i]!.value = value;
    for (const [i, box] of this.boxes.entries()) {
      const state = friend?.rewardLevels.includes(FIRST_BOX_LEVEL + i)
        ? 'done'
        : intimacy >= targets[i]!
          ? 'ready'
          : 'open';
      box.show(targets[i]!, friend ? state : 'stranger');
    }
  }

  private give(tap: PointerEvent): void {
    if (giftsLeftFor(this.id) > 0) give(tap, this.id);
    else gameHooks.showTips(Language.p431);
  }

  private follow(): void {
    void submit(this.ui.imgFollow, () => GlobalTalentProxy.re.sendGlobalTalentFocus(this.id, !this.friend?.focus));
  }

  /** Claims a reward box, or previews its content if the friendship level is too low. */
  private openBox(box: Node, level: number): void {
    const { friend, id } = this;
    const row = GlobalTalentLevelRefMgr.it.getGlobalTalentLevelRefById(level, id);
    if (!friend || !row) return;
    if (friend.rewardLevels.includes(level)) gameHooks.showTips(Language.a32);
    else if ((friend.levelVO?.intimacy ?? 0) >= row.targetIntimacy) {
      void submit(box, () => GlobalTalentProxy.re.sendGlobalTalentLevelReward(id, level));
    } else {
      UIHelper.showRewardPreView(ItemUtils.design2itemList(row.levelReward));
      gameHooks.showTips(Language.p432);
    }
  }
}
