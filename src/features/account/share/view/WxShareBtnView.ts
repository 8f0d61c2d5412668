import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { host } from '#framework/config/host';
import { StringUtil } from '#framework/util/StringUtil';
import { CmdShareType } from '#protocol/net';
import { WxShareBtnViewUI } from '#ui/share/WxShareBtnView';
import { WxShareMgr } from '../WxShareMgr';
import { WxShareProxy } from '../WxShareProxy';

const KIND = CmdShareType.NewGetShare;
/** Index of a button's share card among the cards of `KIND`, by the button's name in the scene. */
const CARDS: Readonly<Record<string, number>> = { shareSoulmate: 1, sharePet: 2 };

/** Button that shares a new soulmate or pet with friends, for a small reward. */
export class WxShareBtnView extends WxShareBtnViewUI {
  constructor() {
    super();
    const config = WxShareMgr.it.getShareConfigRef(KIND);
    const { done, max } = WxShareMgr.it.stateOf(KIND);
    // Only the mini-game host accepts share cards.
    this.visible = host.isMiniGame && done < max;
    const [award] = ItemUtils.design2itemList(config?.reward ?? '');
    this.imgAward.skin = award?.getItemIcon() ?? '';
    this.lblAward.text = award ? StringUtil.brief(award.count) : '';
    this.on('click', this, this.onShare);
  }

  private onShare(event: PointerEvent): void {
    event.stopPropagation();
    WxShareProxy.re.doShare(KIND, CARDS[this.name] ?? 0);
    this.visible = false;
  }
}
