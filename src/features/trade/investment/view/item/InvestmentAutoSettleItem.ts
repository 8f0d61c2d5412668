import { ItemVO } from '#data/item/ItemVO';
import { mergeGoods } from '#data/item/rewardText';
import { Markup } from '#engine/text/markup';
import { elistType, InvestmentColor, InvestmentName } from '#framework/enums/investment';
import { Language, type TextKey } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { type CmdInvestmentQuickResult, CmdInvestmentQuickResultType } from '#protocol/net';
import { InvestmentAutoSettleItemUI } from '#ui/investment/item/InvestmentAutoSettleItem';
import { InvestmentBaseInfoVO } from '../../InvestmentInfoVO';
import { InvestmentProxy } from '../../InvestmentProxy';
import { showProjectInfo } from '../face';

interface Round {
  readonly result: CmdInvestmentQuickResult;
  readonly index: number;
}

const {
  Quick_Result_Type_Success,
  Quick_Result_Type_Success_Coop,
  Quick_Result_Type_Not_Project,
  Quick_Result_Type_Not_Enough_Refresh,
  Quick_Result_Type_Not_ChooseAuto,
  Quick_Result_Type_Not_Enough_Money,
  Quick_Result_Type_Not_Enough_Invest_Times,
} = CmdInvestmentQuickResultType;

const MOST_REWARDS = 6;
/** Maximum width of the rewards in pixels, so that they don't cover the other project of a joint listing. */
const MAX_REWARDS_WIDTH = 300;

/** Texts that explain why a round of automatic investment has completed no project. */
const REASONS: Readonly<Partial<Record<CmdInvestmentQuickResultType, TextKey>>> = {
  [Quick_Result_Type_Not_Enough_Refresh]: 'm233',
  [Quick_Result_Type_Not_ChooseAuto]: 'm234',
  [Quick_Result_Type_Not_Enough_Money]: 'm235',
  [Quick_Result_Type_Not_Enough_Invest_Times]: 'm236',
};
/** Results of automatic investment which mean that no offered project had the required quality. */
const UNFIT = [Quick_Result_Type_Not_Project, Quick_Result_Type_Not_Enough_Refresh, Quick_Result_Type_Not_ChooseAuto];

function wanted(): Markup {
  const order = InvestmentProxy.re.getQuickConfig()?.autoChooseOrder as keyof typeof InvestmentName;
  return Markup.ours(
    StringUtil.format(Language.m232, InvestmentColor[order] ?? '', Language[InvestmentName[order] ?? 'm223']),
  );
}

/** List row with the result of one attempt to complete a project by automatic investment. */
export class InvestmentAutoSettleItem extends InvestmentAutoSettleItemUI {
  set dataSource(round: Round) {
    const { resultType } = round.result;
    const isListed = resultType === Quick_Result_Type_Success_Coop;
    const isDone = isListed || resultType === Quick_Result_Type_Success;
    const { mine, theirs, boxCost, lblTitle, lblName, uiReward, htmlDesc, lblDesc } = this;
    lblTitle.text = StringUtil.format(Language.y58, round.index + 1);
    theirs.visible = isListed;
    for (const part of [mine, lblName, uiReward]) part.visible = isDone;
    boxCost.visible = !isDone;
    htmlDesc.visible = UNFIT.includes(resultType);
    if (htmlDesc.visible) htmlDesc.html = wanted();
    const reason = REASONS[resultType];
    lblDesc.text = reason ? Language[reason] : '';
    this.boxRelease.visible = isDone && !isListed;
    if (isDone) this.showProject(round.result, isListed);
  }

  /** Shows to which groups of players the project was offered: friends, the guild or the whole server. */
  private showRelease(places: readonly elistType[]): void {
    const { imgRelease1, imgRelease2, imgRelease3, lblRelease } = this;
    lblRelease.text = places.length > 0 ? Language.m237 : Language.m238;
    imgRelease1.visible = places.includes(elistType.Friend);
    imgRelease2.visible = places.includes(elistType.guild);
    imgRelease3.visible = places.includes(elistType.server);
  }

  private showProject(result: CmdInvestmentQuickResult, isListed: boolean): void {
    const { mine, theirs, lblName, uiReward, lblDesc } = this;
    const { investmentInfo, targetBaseInfo, targetNickName, reward, publishType } = result;
    const project = new InvestmentBaseInfoVO(investmentInfo?.baseInfo);
    showProjectInfo(mine, project);
    lblName.text = project.ref?.name ?? '';
    lblName.color = InvestmentColor[project.investmentOrder] ?? '';
    if (isListed) {
      showProjectInfo(theirs, new InvestmentBaseInfoVO(targetBaseInfo));
      // Add up the counts of the same item, because several rewards can contain it.
      const won = mergeGoods(reward.map(({ itemRefId: id, count }) => ({ id, count: longToNumber(count) })));
      uiReward.update(
        won.map(({ id, count }) => new ItemVO(id, count)),
        MOST_REWARDS,
      );
      lblDesc.text = StringUtil.format(Language.investment.listedWith, targetNickName);
    } else {
      uiReward.update(project.rewards);
      this.showRelease(publishType);
    }
    uiReward.scale(Math.min(1, MAX_REWARDS_WIDTH / uiReward.width));
  }
}
