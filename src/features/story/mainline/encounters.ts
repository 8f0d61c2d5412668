import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { FightProxy } from '#features/story/battle/FightProxy';
import { MainlineEventType } from '#framework/enums/mainline';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { CmdMainOptSelectRspMsg, CmdMainTalentSelectRspMsg } from '#protocol/net';
import type { Hand } from './hands';
import type { MainlineEventInfo } from './MainlineEventInfo';
import { MainlineProxy } from './MainlineProxy';

/** What came of something that she met. */
export interface Outcome {
  /** In a box. */
  readonly found?: readonly ItemVO[];
  readonly errand?: CmdMainTalentSelectRspMsg;
  readonly decision?: CmdMainOptSelectRspMsg;
}

/** Null when she left, lost, or had nobody: it waits still. */
type Encounter = (event: MainlineEventInfo, hand: Hand) => Promise<Outcome | null>;

const { BOX, DISPATCH, DECISION, BOSS, CLOTHES } = MainlineEventType;

/** What she may meet in the story, whoever plays it. */
export const encounters: Readonly<Partial<Record<MainlineEventType, Encounter>>> = {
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
  /** A level by itself. */
  async [CLOTHES](_, hand) {
    return (await hand.dress(MainlineProxy.re.getCurrentChapterRef()?.clothingStageRefId ?? 0)) ? {} : null;
  },
};
