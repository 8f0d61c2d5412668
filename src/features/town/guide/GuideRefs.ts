import { refs } from '#data/ref/refs';
import { sortRows } from '#data/ref/rows';
import { singleton } from '#framework/singleton';
import { GuideGroupVO } from './GuideGroupVO';
import { GuideNewProxy } from './GuideNewProxy';
import { GuideVO } from './GuideVO';
import { type GuideRow, guideNewAuxiliaryRef, guideNewRef } from './tables';

const LOOKUPS = { id: 'getRef', all: 'getAllRefs', by: { getGroupRefs: 'group' } } as const;

/** All groups of steps in the guide, built from the design table and the player's saved progress. */
export class GuideNewRefMgr extends refs(guideNewRef, LOOKUPS) {
  static override get it(): GuideNewRefMgr {
    return singleton(this);
  }

  private ordered: readonly GuideGroupVO[] = [];

  /** Builds the groups of the guide. Groups whose start condition is already met start immediately. */
  init(): void {
    this.clear();
    const ids = sortRows(this.getAllRefs()).map(({ group }) => group);
    this.ordered = [...new Set(ids)].map((id) => GuideGroupVO.create(id, GuideNewProxy.re.findFinish(id)?.guideId));
    for (const group of this.ordered) group.init();
  }

  /** Removes the groups, so that their steps no longer listen to events. */
  clear(): void {
    for (const group of this.ordered) group.clear();
    this.ordered = [];
  }

  getGroupStart = (groupId: number): GuideRow | undefined => this.getGroupRefs(groupId)[0];
  getGroupEnd = (groupId: number): GuideRow | undefined => this.getGroupRefs(groupId).at(-1);
  getOrderGroups(): readonly GuideGroupVO[] {
    return this.ordered;
  }
  hasGroup(groupId: number): boolean {
    return this.getGroup(groupId) !== null;
  }
  getGroup(groupId: number): GuideGroupVO | null {
    return this.ordered.find((group) => group.groupId === groupId) ?? null;
  }
}

/** Auxiliary steps that lead the player back to an interrupted group. Their progress isn't saved. */
export class GuideNewAuxiliaryRefMgr extends refs(guideNewAuxiliaryRef, LOOKUPS) {
  static override get it(): GuideNewAuxiliaryRefMgr {
    return singleton(this);
  }

  private steps: readonly GuideVO[] = [];

  initGuideVO(groupId: number): void {
    this.clear();
    this.steps = this.getGroupRefs(groupId).map((row) => GuideVO.auxiliaryCreate(row));
    for (const step of this.steps) step.init();
  }

  clear(): void {
    for (const step of this.steps) step.clear();
    this.steps = [];
  }

  getTopGuide(): GuideVO | null {
    return this.steps.find(({ isDone }) => !isDone) ?? null;
  }
  isGuideNewAuxiliary(): boolean {
    return this.getTopGuide() !== null;
  }
  has(step: GuideVO): boolean {
    return this.steps.includes(step);
  }
  getGroupStart = (groupId: number): GuideRow | undefined => this.getGroupRefs(groupId)[0];
  getGroupEnd = (groupId: number): GuideRow | undefined => this.getGroupRefs(groupId).at(-1);
}
