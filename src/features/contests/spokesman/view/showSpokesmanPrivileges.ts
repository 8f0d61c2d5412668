import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import { Markup } from '#engine/text/markup';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import type { SpokesmanPriViewUI } from '#ui/spokesman/SpokesmanPriView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { SpokesmanRewardRefMgr } from '../SpokesmanRefs';
import { spokesmanConfig } from '../SpokesmanRules';
import { showSpokesmanTitle } from './showSpokesmanTitle';

/** Shows the spokesman's privileges, and a figure in the outfit `wear`: the id of a suit, or a list of clothes. */
export function showSpokesmanPrivileges(ui: SpokesmanPriViewUI, wear: number | readonly number[]): void {
  const { avatarFrame, chatFace, designation } = SpokesmanRewardRefMgr.it.getFirst();
  void (typeof wear === 'number' ? ui.roleBox.suit(wear) : ui.roleBox.wear(wear));
  ui.imageHead.skin = PathUtil.getHeadFrameUrl(avatarFrame);
  ui.imgBubble.skin = PathUtil.getChatBubbleUrl(chatFace);
  ui.imageHead.on('click', ui, () => ItemUtils.showCommonItemDetail(new ItemVO(avatarFrame)));
  ui.imgBubble.on('click', ui, () => ItemUtils.showCommonItemDetail(new ItemVO(chatFace)));
  showSpokesmanTitle(ui.imgPlate, ui.lbHonour);
  ui.imgTitle.on('click', ui, () => {
    const title = DesignationRefMgr.it.getDesignationRefById(designation);
    if (title) pushView(ui.imgTitle, 'PlayerTitleDetailView', title);
  });
  Object.assign(ui.htmlDesc, { color: '#ab765d', fontSize: 28, leading: 12 });
  ui.htmlDesc.html = Markup.ours(spokesmanConfig().privilegeDesc);
}

/** Clothes of the current spokesman; null if there is none. */
export function currentSpokesmanClothes(): readonly number[] | null {
  const { spokesmanClothes } = SpokesmanProxy.re;
  return spokesmanClothes?.length ? spokesmanClothes : null;
}
