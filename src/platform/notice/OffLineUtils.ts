import { CommonProxy } from '#data/player/CommonProxy';
import { hooks } from '#engine/hooks';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { MAIN_CITY, ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '../procedure/GameMgr';
import { backOnStreet } from './whenOnStreet';

/** What may open by itself once the player has come in, and what tells that its turn is over. */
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

/** These come first, whenever they are due: tomorrow they would be no news. All others are guests. */
const NEWS: readonly Step[] = ['rechargeEgg', 'offLine'];
/** After so many greetings, guests wait for the next visit: a player who comes back wants to be in her city. */
const ENOUGH = 2;
/** The guests that she has seen, the latest last. */
const GUESTS = 'LoginGuests';

class Chain {
  readonly popups: Partial<Record<Step, () => unknown>> = {};
  /** The last ones in which it began, and ended. */
  session = -1;
  over = -1;
}

/** Leads a player who has just come in from one popup to the next. */
export const OffLineUtils = {
  add(popups: LoginPopups): void {
    Object.assign(singleton(Chain).popups, popups);
  },

  /** Nothing more will greet her before her next entry. */
  get isOver(): boolean {
    return singleton(Chain).over === GameMgr.it.session;
  },

  /** Once at every entry, when the player has closed all that was open before. */
  async openOffLine(): Promise<void> {
    const chain = singleton(Chain);
    const { session } = GameMgr.it;
    if (chain.session === session) return;
    chain.session = session;
    let greetings = Number(await hasGreeted());
    for (const step of [...NEWS, ...guestsInTurn()]) {
      const open = chain.popups[step];
      const isGuest = !NEWS.includes(step);
      if (open && !(isGuest && greetings >= ENOUGH)) {
        await attempt(open, step);
        if (await hasGreeted()) {
          greetings++;
          if (isGuest) remember(step);
        }
      }
      const closed = STEPS[step];
      if (closed) {
        EventCenter.eventAll(closed);
        // Who heard that may have opened something.
        greetings += Number(await hasGreeted());
      }
      // Those who review the edition see no more.
      if (step === 'rechargeEgg' && Global.isAudit) break;
    }
    chain.over = session;
  },
};

/** Something had opened, which she has put away now. The city alone may also wait for an answer: that greets nobody. */
async function hasGreeted(): Promise<boolean> {
  await ViewMgr.it.idle();
  const isOpen = !ViewMgr.it.isOnStreet && !(gameHooks.isBusy() && ViewMgr.it.getNameList() === MAIN_CITY);
  await backOnStreet();
  return isOpen;
}

/** Whoever waited longest comes first, and before them those whom she has never seen. */
function guestsInTurn(): Step[] {
  const seen = seenGuests();
  const guests = (Object.keys(STEPS) as Step[]).filter((step) => !NEWS.includes(step));
  return guests.sort((a, b) => seen.indexOf(a) - seen.indexOf(b));
}

const seenGuests = (): Step[] => CommonProxy.re.getJson<Step[]>(GUESTS, []);

function remember(guest: Step): void {
  const seen = [...seenGuests().filter((other) => other !== guest), guest];
  void CommonProxy.re.sendPlayerAppendInfoSave(GUESTS, JSON.stringify(seen), true);
}

/** A step that fails must not keep the others away. */
async function attempt(open: () => unknown, step: string): Promise<void> {
  try {
    await open();
  } catch (error) {
    hooks.failed(error, `the popup ${step}`);
  }
}
