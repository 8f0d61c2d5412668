import { elistType, eState } from '#framework/enums/investment';
import { sampleBots } from '#kit/sampleBots';
import type { MessageBody } from '#protocol/message';
import { CmdInvestmentListingTogetherRspMsg, type CmdInvestmentWorldInfo } from '#protocol/net';
import { InvestmentInfoVO, InvestmentWorldInfoVO } from './InvestmentInfoVO';
import { InvestmentProxy } from './InvestmentProxy';

const { notAccepted, capitalInjection, endOfProject } = eState;

const baseInfo = (uniqueId: number, investmentRefId: number, investmentOrder: number) => ({
  uniqueId,
  identityRefId: 5,
  investmentRefId,
  investmentOrder,
  state: endOfProject,
});
const project = (): InvestmentInfoVO => new InvestmentInfoVO({ baseInfo: baseInfo(1, 2, 4) });
const others = (friend: boolean): MessageBody<CmdInvestmentWorldInfo> => ({
  playerId: sampleBots.firstId,
  nickname: sampleBots.names[0],
  friend,
  baseInfo: baseInfo(2, 3, 5),
});

/** Accepts a project and makes the first payment. Does nothing if a project is already in progress. */
async function beginOne(): Promise<void> {
  const { re } = InvestmentProxy;
  await re.sendInvestmentList();
  const [offer] = re.getTypeInvestmentInfoVOs1(notAccepted);
  if (!offer || re.getTypeInvestmentInfoVOs1(capitalInjection).length > 0) return;
  await re.sendInvestmentBegin(offer.uniqueId);
  await re.sendInvestmentInjection(offer.uniqueId);
}

/** Tries to finish a new project. Returns a finished project of the account, or example data if there is none. */
async function finishOne(): Promise<readonly [InvestmentInfoVO]> {
  const { re } = InvestmentProxy;
  await re.sendInvestmentList();
  const isPaying = re.getTypeInvestmentInfoVOs1(capitalInjection).length > 0;
  if (!isPaying && re.getTypeInvestmentInfoVOs1(notAccepted).length > 0) {
    const anything = { autoChooseOrder: 1, publishOrder: 1, coopType: [], publishType: [] };
    await re.sendInvestmentQuickConfigSave(anything);
    await re.sendInvestmentQuickStart();
  }
  return [re.getTypeInvestmentInfoVOs1(endOfProject)[0] ?? project()];
}

const listed = (friend: boolean) =>
  new CmdInvestmentListingTogetherRspMsg({
    myInvestment: baseInfo(1, 2, 4),
    targetInfo: others(friend),
    reward: [{ itemRefId: 200011, count: 20 }],
    specialReward: [{ itemRefId: 100004, count: 80 }],
    targetReward: [{ itemRefId: 200011, count: 13 }],
    extReward: [{ itemRefId: 200011, count: 4 }],
  } as never);

export const sampleViewArguments = {
  InvestmentStepMainMediator: beginOne,
  'InvestmentMainView:finished': async () => {
    await finishOne();
    return { tabIndex: 1 };
  },
  'InvestmentAutoSettle:published': async () => {
    const { Friend, guild, server } = elistType;
    const wishes = { autoChooseOrder: 1, publishOrder: 1, coopType: [], publishType: [Friend, guild, server] };
    await InvestmentProxy.re.sendInvestmentQuickConfigSave({ ...wishes, autoNotFit: true });
  },
  CompleteDialog: () => [project()],
  CombineDialog: finishOne,
  InviteDialog: async () => {
    await finishOne();
    return { playerId: sampleBots.firstId, nickname: sampleBots.names[0], playerPersonality: [] };
  },
  SelectCombineDialog: async () => {
    await finishOne();
    return new InvestmentWorldInfoVO(others(true));
  },
  SuccessDialog: () => listed(true),
};
