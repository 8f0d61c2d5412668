import type { TabArgs } from '#framework/view/TabHostMediator';
import { ActivityRankProxy } from './ActivityRankProxy';

const page = (tabIndex: number) => async (): Promise<Partial<TabArgs>> => {
  await ActivityRankProxy.re.sendForwardRankInfo();
  await ActivityRankProxy.re.sendForwardRank();
  return { tabIndex };
};

export const sampleViewArguments = {
  ActivityRankMain: page(0),
  'ActivityRankMain:wheel': page(1),
  'ActivityRankMain:offers': page(2),
  'ActivityRankMain:sale': page(3),
  'ActivityRankMain:charge': page(4),
  'ActivityRankMain:spend': page(5),
  'ActivityRankMain:tiers': page(6),
};
