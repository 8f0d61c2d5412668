/*
 * Puts sample rewards into the proxy so that the dialog can be shown without a server response.
 * The second entry has seven rewards and therefore covers the case of two lines.
 */
import { CmdItemVO, RetrieveVO } from '#protocol/net';
import { RewardRecoveryProxy } from './RewardRecoveryProxy';

const entry = (refId: number, goods: readonly (readonly [id: number, count: number])[]): RetrieveVO =>
  new RetrieveVO({
    refId,
    days: 3,
    rewards: goods.map(([itemRefId, count]) => new CmdItemVO({ itemRefId, count, itemType: 1 })),
  });

export const sampleViewArguments = {
  RewardRecoveryDialog() {
    const listReward = [
      entry(1, [
        [100001, 96_000],
        [100002, 90],
        [100004, 600],
      ]),
      entry(2, [
        [100001, 6000],
        [200011, 9],
        [200118, 6],
        [100002, 150],
        [200302, 3],
        [200012, 3],
        [200068, 6],
      ]),
      entry(3, [[100002, 180]]),
    ];
    // Skip the first request of the dialog: its response would replace the sample data.
    const { re } = RewardRecoveryProxy;
    const { sendRewardRecoveryInfo } = re;
    // The first call sends nothing and only puts the real method back, so later calls send
    // requests again.
    const once = async () => void Object.assign(re, { sendRewardRecoveryInfo });
    Object.assign(re, { state: { listReward }, sendRewardRecoveryInfo: once });
  },
};
