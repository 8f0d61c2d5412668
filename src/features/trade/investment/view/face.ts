import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { InvestmentColor, InvestmentItemQuality } from '#framework/enums/investment';
import { PathUtil } from '#framework/util/PathUtil';
import type { InvestmentBaseInfoVO } from '../InvestmentInfoVO';
import type { RewardItem } from './item/RewardItem';

interface ProjectInfoNodes {
  readonly imgQuality: Image;
  readonly imgTxt: Image;
  readonly imgIcon: Image;
  readonly lblName?: Label;
  /** Shows the rewards for listing the project on the market. */
  readonly uiReward?: RewardItem;
}

/** Shows the quality, icon, name and rewards of a project in the given nodes of a view. */
export function showProjectInfo(face: ProjectInfoNodes, project: InvestmentBaseInfoVO): void {
  const { investmentOrder: order, ref, investmentOrderRef, rewards } = project;
  const { imgQuality, imgTxt, imgIcon, lblName, uiReward } = face;
  imgQuality.skin = `ui/investment/iconbg_yz_0${order}.png`;
  imgTxt.skin = InvestmentItemQuality[order] ?? '';
  imgIcon.skin = investmentOrderRef ? PathUtil.getInvestment(investmentOrderRef.imgIcon) : '';
  if (lblName) Object.assign(lblName, { text: ref?.name ?? '', color: InvestmentColor[order] });
  uiReward?.update(rewards);
}
