import { CommonProxy } from '#data/player/CommonProxy';
import { hooks } from '#engine/hooks';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { MAIN_CITY, ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '../procedure/GameMgr';
import { waitForStreet } from './whenOnStreet';

/** Popups that may open after a login, each with the notification that is sent when its turn has ended. */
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

/** Popups of a feature. Each function opens its views only if they are due. */
export type LoginPopups = { readonly [S in Step]?: () => unknown };

/**
 * Popups that come first and aren't limited in number, since they are outdated the next day. All others are "guests",
 * which take turns.
 */
const DAILY_STEPS: readonly Step[] = ['rechargeEgg', 'offLine'];
/** After this many popups, guests wait for the next login, so that the player reaches the city. */
const MAX_GREETINGS = 2;
/** Storage key for the guests that were already shown, the latest last. */
const GUESTS_KEY = 'LoginGuests';

class Chain {
  readonly popups: Partial<Record<Step, () => unknown>> = {};
  /** Sessions in which the popups last started and ended. */
  session = -1;
  over = -1;
}

/** Shows the popups after a login, one after another. */
export const OffLineUtils = {
  add(popups: LoginPopups): void {
    Object.assign(singleton(Chain).popups, popups);
  },

  /** True if no more popups will open until the next login. */
  get isOver(): boolean {
    return singleton(Chain).over === GameMgr.it.session;
  },

  /** Runs once per login. Each popup waits until the player has closed the views before it. */
  async openOffLine(): Promise<void> {
    const chain = singleton(Chain);
    const { session } = GameMgr.it;
    if (chain.session === session) return;
    chain.session = session;
    let greetings = Number(await hasGreeted());
    for (const step of [...DAILY_STEPS, ...guestsInTurn()]) {
      const open = chain.popups[step];
      const isGuest = !DAILY_STEPS.includes(step);
      if (open && !(isGuest && greetings >= MAX_GREETINGS)) {
        await attempt(open, step);
        if (await hasGreeted()) {
          greetings++;
          if (isGuest) rememberGuest(step);
        }
      }
      const closed = STEPS[step];
      if (closed) {
        EventCenter.eventAll(closed);
        // Listeners of this notification may have opened a view.
        greetings += Number(await hasGreeted());
      }
      // A reviewer of the edition sees no further popups.
      if (step === 'rechargeEgg' && Global.isAudit) break;
    }
    chain.over = session;
  },
};

/**
 * Waits until the player is back in the city. Returns true if a view had opened; a pending request in the city doesn't
 * count.
 */
async function hasGreeted(): Promise<boolean> {
  await ViewMgr.it.idle();
  const isOpen = !ViewMgr.it.isOnStreet && !(gameHooks.isBusy() && ViewMgr.it.getNameList() === MAIN_CITY);
  await waitForStreet();
  return isOpen;
}

/** Guests that were never shown come first, then those that were shown longest ago. */
function guestsInTurn(): Step[] {
  const seen = seenGuests();
  const guests = (Object.keys(STEPS) as Step[]).filter((step) => !DAILY_STEPS.includes(step));
  return guests.sort((a, b) => seen.indexOf(a) - seen.indexOf(b));
}

const seenGuests = (): Step[] => CommonProxy.re.getJson<Step[]>(GUESTS_KEY, []);

function rememberGuest(guest: Step): void {
  const seen = [...seenGuests().filter((other) => other !== guest), guest];
  void CommonProxy.re.sendPlayerAppendInfoSave(GUESTS_KEY, JSON.stringify(seen), true);
}

/** A popup that fails must not prevent the others. */
async function attempt(open: () => unknown, step: string): Promise<void> {
  try {
    await open();
  } catch (error) {
    hooks.failed(error, `the popup ${step}`);
  }
}
