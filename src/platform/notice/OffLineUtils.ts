import { CommonProxy } from '#data/player/CommonProxy';
import { hooks } from '#engine/hooks';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { MAIN_CITY_VIEW, ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '../procedure/GameMgr';
import { waitForStreet } from './whenOnStreet';

/**
 * Popups that may open after a login. The value is the notification that is sent after the popup was closed or skipped.
 */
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

/** Login popups of one feature. Each function opens a popup only if there is something to show. */
export type LoginPopups = { readonly [S in Step]?: () => unknown };

/** Popups that open at every login if there is something to show. All other popups ("guests") take turns. */
const DAILY_STEPS: readonly Step[] = ['rechargeEgg', 'offLine'];
/** Maximum number of popups after a login. `DAILY_STEPS` count towards this limit, but open even above it. */
const MAX_POPUPS = 2;
/** Storage key of the list of login popups that took their turn, the latest last. */
const GUESTS_KEY = 'LoginGuests';

class Chain {
  readonly popups: Partial<Record<Step, () => unknown>> = {};
  /** Numbers of the sessions in which the popups last started (`session`) and ended (`over`). */
  session = -1;
  over = -1;
}

/** Popups that open after a login, one after another, such as the income earned while offline. */
export const OffLineUtils = {
  add(popups: LoginPopups): void {
    Object.assign(singleton(Chain).popups, popups);
  },

  /** True if no more popups will open until the next login. */
  get isOver(): boolean {
    return singleton(Chain).over === GameMgr.it.session;
  },

  /** Opens the login popups, once per login. Each popup waits until the player is back in the main city. */
  async openOffLine(): Promise<void> {
    const chain = singleton(Chain);
    const { session } = GameMgr.it;
    if (chain.session === session) return;
    chain.session = session;
    let greetings = Number(await hasShownPopup(session));
    for (const step of [...DAILY_STEPS, ...guestsInTurn()]) {
      const open = chain.popups[step];
      const isGuest = !DAILY_STEPS.includes(step);
      if (open && !(isGuest && greetings >= MAX_POPUPS)) {
        await attempt(open, step);
        if (await hasShownPopup(session)) {
          greetings++;
          if (isGuest) rememberGuest(step);
        }
      }
      const closed = STEPS[step];
      if (closed) {
        EventCenter.eventAll(closed);
        // Listeners of the notification `closed` may have opened another popup: count that popup, too.
        greetings += Number(await hasShownPopup(session));
      }
      // During an app review, skip all popups after `rechargeEgg`.
      if (step === 'rechargeEgg' && Global.isAudit) break;
    }
    chain.over = session;
  },
};

/**
 * Waits until the player is back in the city. Returns true if a popup had opened. The busy overlay of a request doesn't
 * count as a popup.
 */
async function hasShownPopup(session: number): Promise<boolean> {
  await ViewMgr.it.idle();
  const isOpen = !ViewMgr.it.isOnStreet && !(gameHooks.isBusy() && ViewMgr.it.getNameList() === MAIN_CITY_VIEW);
  await waitForStreet(session);
  return isOpen;
}

/** Popups that take turns: first those that were never shown, then those that were shown longest ago. */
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

/** Opens a popup. Reports an error instead of throwing it, so that the next popups still open. */
async function attempt(open: () => unknown, step: string): Promise<void> {
  try {
    await open();
  } catch (error) {
    hooks.failed(error, `the popup ${step}`);
  }
}
