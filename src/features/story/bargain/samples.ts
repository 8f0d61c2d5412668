import {
  CmdBargainFastFinishReward,
  CmdBargainFastFinishRspMsg,
  CmdBargainFinishRspMsg,
  CmdBargainSelectTrickRspMsg,
  CmdItemVO,
  CmdStageInfo,
} from '#protocol/net';
import { BargainProxy } from './BargainProxy';

const [IRON, GOLD, THREAD, SILK] = [200009, 100005, 200067, 200068];
const reward = [
  { itemRefId: IRON, count: 10 },
  { itemRefId: GOLD, count: 200 },
  { itemRefId: THREAD, count: 5 },
  { itemRefId: SILK, count: 1 },
].map((item) => new CmdItemVO(item));

const one = new CmdBargainFastFinishReward({ reward });

/** Sets up a negotiation in which `count` cards have been played. */
function startNegotiation(count: number, score: number): void {
  BargainProxy.re.keep(new CmdStageInfo({ stageRefId: 1, trickRefId: [1, 4, 8, 9], count, score }));
}

export const sampleViewArguments = {
  // End the negotiation that another sample has started. Otherwise, this view would resume the negotiation.
  BargainMainView: () => BargainProxy.re.keep(null),
  BargainBattleView: () => startNegotiation(2, 490),
  'BargainBattleView:boss': () => startNegotiation(5, 1050),
  BargainAppearDialog: () => startNegotiation(5, 1050),
  BargainSelectTrickDialog: () => [new CmdBargainSelectTrickRspMsg(), 9] as const,
  AcquisitionQuickCountView: () => [5, () => {}] as const,
  BargainFastRewardView: () => [new CmdBargainFastFinishRspMsg({ reward: [one, one, one] })] as const,
  BargainFinishDialog: () => new CmdBargainFinishRspMsg({ stageRefId: 1, star: 4, score: 1450, reward }),
  'BargainFinishDialog:none': () => new CmdBargainFinishRspMsg({ stageRefId: 1, star: 0, score: 60 }),
  BargainPreRewardView: () => [1] as const,
};
