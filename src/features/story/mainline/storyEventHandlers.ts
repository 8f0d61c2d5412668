import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { FightProxy } from '#features/story/battle/FightProxy';
import { MainlineEventType } from '#framework/enums/mainline';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { CmdMainOptSelectRspMsg, CmdMainTalentSelectRspMsg } from '#protocol/net';
import type { StoryDecisions } from './hands';
import type { MainlineEventInfo } from './MainlineEventInfo';
import { MainlineProxy } from './MainlineProxy';

/** Result of a finished story event. Only the field for the event's type is set; none for battles and contests. */
export interface StoryEventResult {
  /** Items that the player found in a box. */
  readonly found?: readonly ItemVO[];
  readonly errand?: CmdMainTalentSelectRspMsg;
  readonly decision?: CmdMainOptSelectRspMsg;
}

/** Plays a story event, with decisions from `hand`. Resolves to null if the event stays unfinished. */
type StoryEventHandler = (event: MainlineEventInfo, hand: StoryDecisions) => Promise<StoryEventResult | null>;

const { BOX, DISPATCH, DECISION, BOSS, CLOTHES } = MainlineEventType;

/** Functions that play a story event, by event type. `StoryDecisions` makes the decisions during the event. */
export const storyEventHandlers: Readonly<Partial<Record<MainlineEventType, StoryEventHandler>>> = {
  [BOX]: async ({ found }) => ({ found: ItemUtils.server2itemList(found) }),
  async [DISPATCH]({ eventId }, hand) {
    const partner = await hand.send(eventId);
    return partner > 0 ? { errand: await MainlineProxy.re.requestMainTalentSelect([partner]) } : null;
  },
  async [DECISION]({ eventId }, hand) {
    const option = await hand.decide(eventId);
    return option ? { decision: await MainlineProxy.re.requestOptSelect(option) } : null;
  },
  async [BOSS](_, hand) {
    if (!TalentProxy.re.isEnableToFight()) {
      hand.stop(Language.p13);
      return null;
    }
    const { re } = MainlineProxy;
    const place = { stageId: re.getCurrentRefId(), step: re.getCurrentLevelStep() };
    const isWon = await FightProxy.re.asking(async () => hand.fight(await request(CmdCode.MainBossBattle, place)));
    return isWon ? {} : null;
  },
  /** Plays a dress-up contest. Other events are steps of a story level, but a contest is a whole level. */
  async [CLOTHES](_, hand) {
    return (await hand.dress(MainlineProxy.re.getCurrentChapterRef()?.clothingStageRefId ?? 0)) ? {} : null;
  },
};
