/*
 * Connects observatories to the rest of the game: proxy, notices, ways to open them, badges, town
 * icons and chat links. Server replies that pay something pass through `after` and open the reward
 * dialog, while refused requests refresh the feasts or deal with an outfit view that has lost its
 * purpose. Game features are known here by `fnId`, which `idOf` translates to the id of the
 * activity.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { chatLinkHandlers } from '#features/people/chat/links';
import { iconActivities } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { OBSERVATORY_FEATURES } from '#framework/enums/activities';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { showReward } from '#kit/reward/showReward';
import { viewCloserUnless } from '#kit/view/viewCloserUnless';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPObservatoryCtrl } from './badges';
import { ObservatoryCmd } from './ObservatoryCmd';
import { ObservatoryProxy } from './ObservatoryProxy';
import { openObservatory } from './openObservatory';
import { showLateAstrologyReward } from './showAstrologyReward';

const idOf = (fnId: number): string | undefined => ObservatoryProxy.re.getActivityVO(fnId)?.activityId;

/** Messages whose `rewards` are shown to the player immediately. */
const PAYING = [
  CmdCode.ObservatorySign,
  CmdCode.ObservatoryTaskReward,
  CmdCode.ObservatoryEasyPassReward,
  CmdCode.ObservatoryStagePass,
  CmdCode.ObservatoryShopBuy,
  CmdCode.ObservatoryShopChargeBc,
  CmdCode.ObservatoryFeastGetGift,
] as const;

/**
 * A record that can't be found counts as over, so an observatory that has been removed is handled
 * like one that has ended.
 */
const undressWhenOver = viewCloserUnless<{ readonly activityId?: string | null }>(
  'DressMainView',
  ({ activityId }) => ObservatoryProxy.re.getObservatoryVO(activityId ?? '')?.isActivity() ?? false,
);

/** Observatory activities with outfit contests, astrology questions, a pass and feasts. */
export const observatoryFeature: Feature = {
  proxies: [ObservatoryProxy],
  commands: [[ObservatoryCmd, NotifyName.ObservatoryFeastOpen, NotifyName.ObservatoryFeastOpenTips]],
  ways: Object.fromEntries(OBSERVATORY_FEATURES.map((fnId) => [fnId, () => openObservatory(idOf(fnId))])),
  badges: [RPObservatoryCtrl],
  after: {
    ...onAny(PAYING, ({ rewards }) => {
      if (rewards.length > 0) showReward(ItemUtils.server2itemList(rewards));
    }),
    [CmdCode.ObservatoryAstrology]: showLateAstrologyReward,
  },
  refused: {
    // Refresh the feasts: other players may have taken the last gift.
    [CmdCode.ObservatoryFeastGetGift]: ({ activityId }) =>
      ObservatoryProxy.re.sendObservatoryFeastList(activityId ?? ''),
    [CmdCode.ObservatoryFeastStart]: undressWhenOver,
    [CmdCode.ObservatoryStageBattle]: undressWhenOver,
  },
  plug() {
    // `idOf` runs inside the callbacks because observatories come and go during a session. Without
    // `flat`, a missing observatory would leave an empty array as an entry; with it, the list is
    // empty.
    for (const fnId of OBSERVATORY_FEATURES) iconActivities.set(fnId, () => [idOf(fnId) ?? []].flat());
    MainCityIconCustomChecker.add(
      Object.fromEntries(OBSERVATORY_FEATURES.map((fnId) => [fnId, () => idOf(fnId) !== undefined])),
    );
    // `getFeastVO` looks up a Map with numeric keys, where "5" wouldn't match 5, hence the
    // conversion with `Number`. A feast that isn't loaded is passed on as undefined; only an
    // unknown observatory leads to the tip.
    chatLinkHandlers.set(eGameServerMsgRefId.observatoryFeast, ({ activityId, playerId }) => {
      const record = ObservatoryProxy.re.getObservatoryVO(`${activityId}`);
      if (record) AppFacade.it.tell(NotifyName.ObservatoryFeastOpen, record.getFeastVO(Number(playerId)));
      else gameHooks.showTips(Language.p510);
    });
  },
};
