import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { eBUILDING_RANDOM_EVENT_TYP } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { flyToCounters } from '#kit/reward/flyToCounters';
import type { Body } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { ShopManagementSubDialogUI } from '#ui/building/ShopManagementSubDialog';
import type { LeafEvent } from '../LeafEvent';

type ResultArgs = readonly [event: LeafEvent, success: boolean, option: number, reward: readonly Body<CmdItemVO>[]];

/** How a matter ended that the owner decided, or sent a partner to. */
export class ShopManagementSubDialog extends view(ShopManagementSubDialogUI, EFnId.industry)<ResultArgs> {
  protected override updateUI(): void {
    const { imgPerson, labCount, listItem, imgSuc, boxItem, btnOK } = this.ui;
    const [{ vo }, success, option, reward] = this.args;
    const row = vo.buildEventRef!;
    imgPerson.skin = PathUtil.getHeadImgUrl(row.npc);
    const wasChoice = option > 0 && row.type === eBUILDING_RANDOM_EVENT_TYP.choice;
    if (wasChoice) labCount.text = option === 1 ? row.result1 : row.result2;
    else labCount.text = success ? row.text1 : row.text2;
    const items = ItemUtils.server2itemList(reward);
    const experience = items.findIndex(({ itemRefId }) => itemRefId === eCURRENCY_INITIAL_TYPE.MANAGER_EXP);
    if (experience >= 0) items.splice(experience, 1);
    listItem.array = items;
    boxItem.visible = items.length > 0;
    imgSuc.gray = !success;
    imgSuc.scale(3);
    imgSuc.alpha = 0;
    tween(imgSuc, { scaleX: 1, scaleY: 1, alpha: 1 }, 300, { ease: ease.quadOut, delay: 200 });
    btnOK.clickHandler = () => this.destroy();
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listItem.cells);
  }
}
