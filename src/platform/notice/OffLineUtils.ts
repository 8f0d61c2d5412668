import { hooks } from '#engine/hooks';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { single } from '#framework/single';
import { Global } from '#framework/util/Global';
import { GameMgr } from '../procedure/GameMgr';
import { backOnStreet } from './whenOnStreet';

/** What may open by itself once the player has come in, in this order, and what tells that its turn is over. */
const STEPS = {
  rechargeEgg: NotifyName.ACTIVITY_VIEW_CLOSE,
  offLine: NotifyName.OFFLINE_VIEW_CLOSE,
  activityPump: null,
  limitCaravan: NotifyName.LIMIT_CARAVAN_GIFT_CLOSE,
  weiBo: NotifyName.WEI_BO_VIEW_CLOSE,
  weiXin: NotifyName.WEI_XIN_CLOSE,
  blessLottery: null,
  monthCard: null,
  sevenDaySign: null,
  buildingStar: null,
  kfStall: null,
  spokesman: null,
} as const;

type Step = keyof typeof STEPS;

/** A feature's steps. Each opens its views if they are due, and nothing otherwise. */
export type LoginPopups = { readonly [S in Step]?: () => unknown };

class Chain {
  readonly popups: Partial<Record<Step, () => unknown>> = {};
  /** The last one in which it began. */
  session = -1;
}

/** Leads a player who has just come in from one popup to the next. */
export const OffLineUtils = {
  add(popups: LoginPopups): void {
    Object.assign(single(Chain).popups, popups);
  },

  /** Each step once at every entry, when the player has closed all that was open before. */
  async openOffLine(): Promise<void> {
    const chain = single(Chain);
    const { session } = GameMgr.it;
    if (chain.session === session) return;
    chain.session = session;
    await backOnStreet();
    for (const [step, closed] of Object.entries(STEPS) as [Step, (typeof STEPS)[Step]][]) {
      const open = chain.popups[step];
      if (open) {
        await attempt(open, step);
        await backOnStreet();
      }
      if (closed) {
        EventCenter.eventAll(closed);
        // Who heard that may have opened something.
        await backOnStreet();
      }
      // Those who review the edition see no more.
      if (step === 'rechargeEgg' && Global.isAudit) return;
    }
  },
};

/** A step that fails must not keep the others away. */
async function attempt(open: () => unknown, step: string): Promise<void> {
  try {
    await open();
  } catch (error) {
    hooks.failed(error, `the popup ${step}`);
  }
}
