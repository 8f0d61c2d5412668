import { ItemUtils } from '#data/item/ItemUtils';
import type { Image } from '#engine/ui/Image';
import type { List } from '#engine/ui/List';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import type { PriceTag } from '#kit/cell/PriceTag';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { shrinkToParent } from '#kit/list/fitList';
import { showReward } from '#kit/reward/showReward';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { EventSelectUI } from '#ui/feast/EventSelect';
import { FeastProxy } from '../FeastProxy';
import { FeastPage } from './FeastPage';

interface Cell {
  readonly imgBg: Image;
  readonly listReward: List;
  readonly cost: PriceTag;
}

/** Dialog for a guest at the door who makes two offers, each with a price and a reward. */
export class EventSelect extends view(EventSelectUI, eOpenRefId.Feast, FeastPage) {
  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [CmdCode.ReceptionEventChoose]: ({ rewards }) => {
        showReward(ItemUtils.server2itemList(rewards));
        this.destroy();
      },
      [CmdCode.ReceptionNegotiaveClose]: () => this.destroy(),
    };
  }

  protected override begin(): void {
    const { btnCancel, btnOK, imgPerson, lbName, lbWords, list } = this.ui;
    const { re } = FeastProxy;
    const event = re.getEventRef(re.getEventId());
    if (!event) {
      this.destroy();
      return;
    }
    imgPerson.skin = PathUtil.getPaintingLargeBase(event.imgTalentBg);
    lbName.text = event.name;
    lbWords.text = event.desc;
    btnOK.label = event.desc2;
    closeAt(this, re.records.get()!.activity.endTime);
    list.selectEnable = true;
    list.renderHandler = (cell: Cell, i: number) => {
      const [cost, reward] = list.getItem(i) as readonly [string, string];
      cell.imgBg.skin = `ui/kit/${list.selectedIndex === i ? 'cardOn' : 'card'}.png`;
      cell.listReward.array = ItemUtils.design2itemList(reward);
      shrinkToParent(cell.listReward);
      cell.cost.show(ItemUtils.design2itemList(cost)[0] ?? null);
    };
    list.selectHandler = () => list.refresh();
    list.array = [
      [event.costA, event.rewardA],
      [event.costB, event.rewardB],
    ];
    list.selectedIndex = -1;
    btnOK.clickHandler = () => this.choose();
    btnCancel.clickHandler = () => submit(btnCancel, () => re.sendReceptionEventChoose(list.selectedIndex === 0, true));
  }

  /** Refreshes the prices, whose colours show whether the player can afford them. */
  protected override updateUI(): void {
    this.ui.list.refresh();
  }

  private choose(): void {
    const { btnOK, list } = this.ui;
    const isFirst = list.selectedIndex === 0;
    const [price] = ItemUtils.design2itemList(list.selectedItem?.[0]);
    if (list.selectedIndex < 0) gameHooks.showTips(Language.w141);
    else if (price && price.getBagCount() < price.count) {
      gameHooks.showTips(Language.w142);
      flashCounter(price.itemRefId);
    } else void submit(btnOK, () => FeastProxy.re.sendReceptionEventChoose(isFirst));
  }
}
