import type { MainlineEventType } from '#framework/enums/mainline';
import type { CmdItemVO } from '#protocol/net';

/** What a box held. */
interface Found {
  readonly reward?: readonly CmdItemVO[];
  readonly treasureReward?: readonly CmdItemVO[];
}

/** What waits for her at a step of the story. */
export class MainlineEventInfo {
  private constructor(
    readonly eventType: MainlineEventType,
    /** A row of `StageEventRef`, if it has one. */
    readonly eventId: number,
    readonly params?: Found,
  ) {}

  static create(type: number, id: number, params?: Found): MainlineEventInfo | null {
    return type === 0 ? null : new MainlineEventInfo(type, id, params);
  }

  /** All that a box held. */
  get found(): readonly CmdItemVO[] {
    return [...(this.params?.reward ?? []), ...(this.params?.treasureReward ?? [])];
  }
}
