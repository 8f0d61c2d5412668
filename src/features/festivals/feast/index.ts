import { ItemUtils } from '#data/item/ItemUtils';
import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { resultViews } from '#features/story/battle/results';
import { iconTags } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdBattleResultInfo, CmdItemVO } from '#protocol/net';
import { RPFeastCtrl } from './badges';
import { FeastProxy } from './FeastProxy';
import { isBossPresent } from './FeastRules';

const { ReceptionFeastCountReward, ReceptionGuildRankReward, ReceptionRankReward, ReceptionShopBuy } = CmdCode;
const { ReceptionNegotiaveCountReward, ReceptionNegotiaveGetReward } = CmdCode;

interface Fought {
  readonly result: CmdBattleResultInfo | null;
}

/** Plays the battle in a server response, if any. `custom` returns additional data for the result view. */
function playFeastBattle<A extends Fought>(answer: A, custom: (answer: A) => readonly unknown[]): void {
  if (answer.result)
    void FightProxy.re.playReport({ type: FightType.feast, report: answer.result, answer, custom: custom(answer) });
}

const showRewards = ({ rewards }: { readonly rewards: readonly CmdItemVO[] }): void =>
  showReward(ItemUtils.server2itemList(rewards));

function isGuestThere(): boolean {
  const { re } = FeastProxy;
  const row = re.getTime() > 0 && re.getCurBossRefbyAll();
  return !!row && isBossPresent(row, TimerUtils.serverTime, TimerUtils.getNowZeroPoint());
}

/** Feast that several servers prepare together: players receive guests, donate dishes and fight bosses. */
export const feastFeature: Feature = {
  proxies: [FeastProxy],
  ways: { [eOpenRefId.Feast]: 'FeastMain' },
  badges: [RPFeastCtrl],
  after: {
    ...onAny([ReceptionFeastCountReward, ReceptionGuildRankReward, ReceptionRankReward, ReceptionShopBuy], showRewards),
    ...onAny([ReceptionNegotiaveCountReward, ReceptionNegotiaveGetReward], showRewards),
    [CmdCode.ReceptionShopChargeBc]: showRewards,
    [CmdCode.ReceptionNegotiaveBattle]: (answer) =>
      playFeastBattle(answer, ({ lastRewards, rewards }) => [rewards, lastRewards]),
    [CmdCode.ReceptionBossBattle]: (answer) =>
      playFeastBattle(answer, ({ lastRewards, rewards }) => [
        rewards,
        lastRewards,
        FeastProxy.re.getBossLogs()[0]?.score,
      ]),
    [CmdCode.ReceptionBossLootOthers]: (answer) => playFeastBattle(answer, ({ log }) => [FeastProxy.re.lootedBy(log)]),
  },
  refused: {
    // Refresh the list after a refusal: the negotiation may be over, or the player may have left the guild.
    [CmdCode.ReceptionNegotiaveBattle]: () => FeastProxy.re.sendReceptionNegotiaveList(),
    [CmdCode.ReceptionNegotiaveShare]: () => FeastProxy.re.sendReceptionNegotiaveList(),
  },
  plug() {
    resultViews.set(FightType.feast, ({ customReward }, isWon) => {
      if (customReward.length > 1) return 'FeastWinBoss';
      return isWon ? 'FeastWinPlunder' : 'FightLoseView';
    });
    iconTags.set(eOpenRefId.Feast, () => (isGuestThere() ? Language.zz93 : ''));
  },
};
