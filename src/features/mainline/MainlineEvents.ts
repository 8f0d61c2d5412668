import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Second } from '#framework/constants';
import { MainlineEventType } from '#framework/enums/mainline';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdMainOptSelectRspMsg, CmdMainTalentSelectRspMsg, type CmdOptEnum } from '#protocol/net';
import { contest } from '../dress/contest';
import { DressType } from '../dress/DressUtil';
import { reqMainLineFight } from './bossBattle';
import type { MainlineEventInfo } from './MainlineEventInfo';
import { MainlineProxy } from './MainlineProxy';

type Answer = CmdMainTalentSelectRspMsg | CmdMainOptSelectRspMsg;
/** `ok` is false when she left, lost, or was refused: what waits is still there. */
export type Finished = (ok: boolean, rewards?: readonly ItemVO[] | null, answer?: Answer) => void;

/** Something that she meets in the story, from its beginning to its one end. */
export abstract class MainlineEventBase {
  protected info: MainlineEventInfo | null = null;
  private onFinishEvent: Finished | null = null;
  private isFinish = false;

  start(info: MainlineEventInfo | null, onFinishEvent: Finished): void {
    this.info = info;
    this.onFinishEvent = onFinishEvent;
    this.onStart();
  }

  protected abstract onStart(): void;

  protected onFinish(...[ok = true, rewards, answer]: Partial<Parameters<Finished>>): void {
    if (this.isFinish) return;
    this.isFinish = true;
    this.onFinishEvent?.(ok, rewards, answer);
  }

  /** Ends with what the server answers. */
  protected ends(asked: Promise<Answer | boolean>): void {
    asked.then(
      (answer) => (typeof answer === 'boolean' ? this.onFinish(answer) : this.onFinish(true, null, answer)),
      () => this.onFinish(false),
    );
  }

  protected get eventId(): number {
    return this.info?.eventId ?? 0;
  }
}

export class MainlineEventBox extends MainlineEventBase {
  protected onStart(): void {
    const items = ItemUtils.server2itemList(this.info?.found);
    this.onFinish(true, items.length > 0 ? items : null);
  }
}

/** An errand for a partner. */
export class MainlineEventDispatch extends MainlineEventBase {
  protected onStart(): void {
    ViewMgr.it.push('MainlineDispatchPersonView', [
      this.eventId,
      (partner: number) => {
        if (partner > 0) this.ends(MainlineProxy.re.requestMainTalentSelect([partner]));
        else this.onFinish(false);
      },
    ]);
  }
}

/** One of two ways. */
export class MainlineEventDecision extends MainlineEventBase {
  protected onStart(): void {
    ViewMgr.it.push('MainlineDecisionView', [
      this.eventId,
      (option: CmdOptEnum | 0) => {
        if (option) this.ends(MainlineProxy.re.requestOptSelect(option));
        else this.onFinish(false);
      },
    ]);
  }
}

/** Taps that follow each other this fast mean one battle. */
const ONE_BATTLE_MS = Second;
let lastBattle = 0;

export class MainlineEventBoss extends MainlineEventBase {
  protected onStart(): void {
    const now = TimerUtils.serverTime;
    if (Math.abs(now - lastBattle) < ONE_BATTLE_MS) {
      this.onFinish(false);
      return;
    }
    lastBattle = now;
    this.ends(reqMainLineFight(MainlineProxy.re.getCurrentRefId(), MainlineProxy.re.getCurrentLevelStep()));
  }
}

/** A contest of outfits is a level by itself. */
export class MainlineEventClothes extends MainlineEventBase {
  protected onStart(): void {
    const stage = MainlineProxy.re.getCurrentChapterRef()?.clothingStageRefId ?? 0;
    const isPassed = contest({ type: DressType.Level, from: 'MainlineEventClothes', stage }, async (clothes) => {
      const { info } = await MainlineProxy.re.requestMainClothingBattle(clothes);
      return info ? { stage, info } : null;
    });
    this.ends(isPassed.then(Boolean));
  }
}

const EVENTS: Readonly<Record<number, new () => MainlineEventBase>> = {
  [MainlineEventType.BOX]: MainlineEventBox,
  [MainlineEventType.DISPATCH]: MainlineEventDispatch,
  [MainlineEventType.DECISION]: MainlineEventDecision,
  [MainlineEventType.BOSS]: MainlineEventBoss,
};

let running: MainlineEventInfo | null = null;

export const MainlineEventHandler = {
  /** Begins what waits at her step. One at a time: another call while it runs does nothing. */
  start(finished: Finished): void {
    const info = MainlineProxy.re.getCurrentEvent();
    if (!info) {
      gameHooks.showTips(Language.p68);
      return;
    }
    const Event = EVENTS[info.eventType];
    if (!Event) {
      finished(true);
      return;
    }
    if (running === info) return;
    running = info;
    new Event().start(info, (ok, ...said) => {
      if (running === info) running = null;
      if (ok) MainlineProxy.re.leaveEvent();
      finished(ok, ...said);
    });
  },

  /** What came of an errand or a decision; all else goes on at once. */
  showResult(eventId: number, answer: Answer | undefined, closed: () => void): void {
    if (answer instanceof CmdMainTalentSelectRspMsg) {
      ViewMgr.it.push('MainlineDispatchResultView', [eventId, answer.result, answer.itemList, closed]);
    } else if (answer instanceof CmdMainOptSelectRspMsg) {
      ViewMgr.it.push('MainlineDecisionResultView', [eventId, answer.select, answer.result, closed]);
    } else closed();
  },
};
