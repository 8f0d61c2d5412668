/*
 * Draws one guild technology and buys its next level at a tap. `dataSource` combines the learnt
 * level with the guild's level in a `GuildTechnologyShowVO`, and `show` takes the lock, price and
 * limits from it. A locked technology is grayed and shows its unlock condition in place of its
 * level.
 */
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { Markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdGuildSkillInfo } from '#protocol/net';
import { GuildTechnologyItemUI } from '#ui/guild/item/GuildTechnologyItem';
import { GuildProxy } from '../../GuildProxy';
import { GuildTechnologyShowVO } from '../../GuildTechnologyShowVO';

/** List item for a guild technology, with a button to buy its next level. */
export class GuildTechnologyItem extends GuildTechnologyItemUI {
  set dataSource(learnt: CmdGuildSkillInfo) {
    this.show(new GuildTechnologyShowVO(learnt.refId, learnt.level, GuildProxy.re.level));
  }

  private show(skill: GuildTechnologyShowVO): void {
    const { btnLvUp } = this;
    const isLocked = skill.isLock();
    const price = skill.getItem();
    // Worked out once for each filling of the cell. The red point and the tap handler share it, so
    // they agree with each other until the next update.
    const canPay = skill.canPay();
    this.skill.show(skill.getIcon(), isLocked ? undefined : skill.level);
    this.skill.gray = isLocked;
    this.lbName.text = skill.getTitle();
    this.htmlContent.html = Markup.ours(skill.getContent());
    this.lbCondition.text = isLocked
      ? skill.getUnlockTip()
      : `${Language.p445} ${skill.level}/${skill.getCurrentGuildMaxSkillLevel()}`;
    // There is nothing to buy at the highest level or when no price is given. The price is tested
    // again below because `show` of the button needs one.
    btnLvUp.visible = !skill.isMaxLevel() && price !== undefined;
    if (price) btnLvUp.show(price);
    // Reads the visibility set above, so the mark can't appear for a technology without a button.
    RPMgr.setIcon(btnLvUp.visible && canPay, btnLvUp, ERPIconType.Default, { skinType: eRpSkinType.upType });
    btnLvUp.btnBuy.clickHandler = () => {
      // The button also reacts when the player can't pay, so that the tap can show the reason.
      if (canPay) void submit(btnLvUp.btnBuy, () => GuildProxy.re.sendGuildSkillLevelUpReqMsg(skill.refId));
      else UIHelper.showTips(Language.p446);
    };
  }
}
