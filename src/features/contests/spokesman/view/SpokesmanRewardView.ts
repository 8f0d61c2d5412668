/*
 * Lists a reward for each configured number of terms, with the player's progress and a way to
 * claim it. A claim goes to the server, and the reply builds all rows again from the proxy.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { CmdCode } from '#protocol/codes';
import { SpokesmanRewardViewUI } from '#ui/spokesman/SpokesmanRewardView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { SpokesmanCountRefMgr } from '../SpokesmanRefs';

/** Rewards for serving several terms as spokesman. */
export class SpokesmanRewardView extends view(SpokesmanRewardViewUI) {
  protected override listens(): EventHandlers {
    return { [CmdCode.SpokesmanReward]: this.updateUI };
  }

  protected override updateUI(): void {
    const { getIsGetReward, serveCount } = SpokesmanProxy.re.infoVO;
    // A claimed reward is done whatever the count. Otherwise the number of terms served decides:
    // for a goal of 3, a player with 2 terms sees the reward as open with 2 of 3, and with 3 terms
    // it is ready.
    this.ui.list.array = SpokesmanCountRefMgr.it.getAllRefs().map(
      ({ refId, count, desc, reward }): NamedClaim => ({
        label: `${StringUtil.format(Language.zz55, count)} ${desc}`,
        state: getIsGetReward(refId) ? 'done' : serveCount >= count ? 'ready' : 'open',
        now: serveCount,
        goal: count,
        rewards: ItemUtils.design2itemList(reward),
        take: () => SpokesmanProxy.re.sendSpokesmanReward(refId),
      }),
    );
  }
}
