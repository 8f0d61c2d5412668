import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { showGoalBoxes } from '#features/town/task/view/showGoalBoxes';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { findProductPrice } from '#kit/view/pack';
import { pushView } from '#kit/view/tap';
import { DoubleSeventhFestivalMainViewUI } from '#ui/doubleSeventh/DoubleSeventhFestivalMainView';
import { DoubleSeventhFestivalProxy } from '../DoubleSeventhFestivalProxy';
import { type DoubleSeventhFestivalVO, FestivalPage } from '../DoubleSeventhFestivalVO';
import { buyGiftList, festivalRows } from './festivalRows';

/** Main view of the Double Seventh Festival: four pages of gifts, and a progress bar (the bridge) for tasks. */
export class DoubleSeventhFestivalMainView extends view(
  DoubleSeventhFestivalMainViewUI,
  eOpenRefId.DOUBLE_SEVENTH_FESTIVAL,
  ActivityRecordPage,
) {
  protected readonly records = DoubleSeventhFestivalProxy.re.records;

  protected override begin(festival: DoubleSeventhFestivalVO): void {
    const { boxFemale, imgBuy, imgChat, imgFra, imgGround, imgSuit, lbDiamond, tab } = this.ui;
    const { activityName, buttonIcon1, buttonIcon2, buttonIcon3, giftIcon } = festival.activity;
    const suit = Number(buttonIcon1);
    this.setTitle(activityName);
    boxFemale.standOn(imgGround);
    if (suit) void boxFemale.suit(suit);
    lbDiamond.text = ItemUtils.design2itemList(buttonIcon2)[0]?.count ?? 0;
    imgSuit.clickHandler = () => DressUtil.openDressSuitDetailView(suit, 'DoubleSeventhFestivalMainView');
    if (buttonIcon3) imgFra.imgIcon.skin = PathUtil.getHeadFrameUrl(Number(buttonIcon3));
    if (giftIcon) imgChat.imgIcon.skin = PathUtil.getChatBubbleUrl(giftIcon);
    imgFra.clickHandler = () => pushView(imgFra, 'PlayerPersonalityView', [1, Number(buttonIcon3)]);
    imgChat.clickHandler = () => pushView(imgChat, 'PlayerPersonalityView', [2, Number(giftIcon)]);
    imgBuy.btnBuy.clickHandler = whilePlaying(festival, () =>
      festival.buyInvestment ? gameHooks.showTips(Language.y42) : buyGiftList(festival, imgBuy.btnBuy),
    );
    tab.selectHandler = () => this.updateUI();
    tab.selectedIndex = 0;
  }

  private get page(): FestivalPage {
    return this.ui.tab.selectedIndex + 1;
  }

  protected show(festival: DoubleSeventhFestivalVO): void {
    const { box2, imgBuy, lbProgress, list, tab } = this.ui;
    const { activity, buyInvestment, progress } = festival;
    DoubleSeventhFestivalProxy.re.see(festival, this.page);
    for (const [index, item] of tab.items.entries()) RPMgr.setIcon(festival.calls(index + 1), item);
    box2.visible = this.page === FestivalPage.investment;
    imgBuy.show(
      buyInvestment ? Language.y42 : (findProductPrice(Number(activity.extend))?.price ?? Language.p118),
      buyInvestment,
    );
    lbProgress.text = longToNumber(progress);
    this.showBridge(festival);
    list.array = festivalRows[this.page](festival);
  }

  private showBridge({ activity: { activityId }, bridge, progress }: DoubleSeventhFestivalVO): void {
    const goals = bridge.map(({ progress: need, refId, reward, state }) => ({
      need,
      state,
      rewards: ItemUtils.design2itemList(reward),
      condition: StringUtil.format(Language.feathers, need),
      take: () => DoubleSeventhFestivalProxy.re.sendDoubleSeventhFestivalProgressReward(activityId, refId),
    }));
    showGoalBoxes(this.ui.bar, longToNumber(progress), goals);
  }
}
