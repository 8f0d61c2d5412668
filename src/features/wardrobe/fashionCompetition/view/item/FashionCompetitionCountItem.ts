/*
 * Shows how many like items the player holds against the restore limit, and how far the given
 * likes have come towards the next reward. The constructor sets up what doesn't depend on the
 * count: the tap on the reward, the restore display and the red point. `setData` fills in the
 * numbers and has to be called again whenever the count changes.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPath } from '#framework/enums/RPPath';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { kitHooks } from '#kit/hooks';
import { submit } from '#kit/view/tap';
import { FashionCompetitionCountItemUI } from '#ui/fashionCompetition/item/FashionCompetitionCountItem';
import { fashionCompetitionCtrl } from '../../badges';
import { FashionCompetitionProxy, LIKE_ITEM } from '../../FashionCompetitionProxy';
import { FashionCompetitionRefMgr } from '../../FashionCompetitionRefs';

const [REACHED, NOT_YET] = ['#3cb560', '#ffffff'] as const;

/** Number of likes that the player can still give, and progress towards the like reward. */
export class FashionCompetitionCountItem extends FashionCompetitionCountItemUI {
  constructor() {
    super();
    this.imgReward.clickHandler = () => this.clickImgReward();
    kitHooks.showRestore(this.boxRestore, LIKE_ITEM);
    RPMgr.setNode(this.imgReward, fashionCompetitionCtrl.path(RPPath.FC_TO_LIKE_BTN, RPPath.FC_TAKE_REWARD));
  }

  /** `given` is the number of likes that count towards the next reward. */
  setData(given: number): void {
    // With 7 likes given and 10 needed, the label reads 7/10 in the `NOT_YET` colour and the bar
    // stands at 0.7.
    const { likeRewardCount } = FashionCompetitionRefMgr.it.getFashionCompetitionRef();
    this.lbCanLikeCount.text = MathUtil.brief(ItemUtils.getResItemNum(LIKE_ITEM));
    this.lbCanLikeLimit.text = `/${kitHooks.restoreLimit(LIKE_ITEM)}`;
    this.lbTips.text = StringUtil.format(Language.fc06, likeRewardCount);
    this.lbLikeCount.text = `${given}/${likeRewardCount}`;
    this.lbLikeCount.color = given >= likeRewardCount ? REACHED : NOT_YET;
    this.bar.value = given / likeRewardCount;
  }

  private clickImgReward(): void {
    const { re } = FashionCompetitionProxy;
    // Asks the proxy first, so a tap that comes too early shows a tip and sends nothing.
    if (re.canTakeLikeReward()) void submit(this.imgReward, () => re.sendCmdFashionCompetitionLikeRewardReqMsg());
    else gameHooks.showTips(Language.fc10);
  }
}
