import type { MainlineEventType } from '#framework/enums/mainline';
import type { CmdItemVO } from '#protocol/net';

/** Items that the player found in a box. */
interface Found {
  readonly reward?: readonly CmdItemVO[];
  readonly treasureReward?: readonly CmdItemVO[];
}

/** Event at a step of the story: a box, an errand, a decision, a battle or a contest. */
export class MainlineEventInfo {
  private constructor(
    readonly eventType: MainlineEventType,
    /** Id in `StageEventRef`. Only errands and decisions have one. */
    readonly eventId: number,
    readonly params?: Found,
  ) {}

  static create(type: number, id: number, params?: Found): MainlineEventInfo | null {
    return type === 0 ? null : new MainlineEventInfo(type, id, params);
  }

  /** Items from the event's box; empty if the event has no box. */
  get found(): readonly CmdItemVO[] {
    return [...(this.params?.reward ?? []), ...(this.params?.treasureReward ?? [])];
  }
}
