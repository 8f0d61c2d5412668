/*
 * Joins three tables into the values shown for one technology. Its base row and the row of its
 * level are read once at creation, so a new level needs a new object. The limit for the guild's
 * level is looked up on each call.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import {
  GuildSkillLevelLimitRefMgr,
  type GuildSkillLevelRef,
  GuildSkillLevelRefMgr,
  type GuildSkillRef,
  GuildSkillRefMgr,
} from './GuildRefs';
import { skillUnlockLevel } from './GuildRules';

/** A guild technology at its current level, for views. */
export class GuildTechnologyShowVO {
  private readonly row: GuildSkillRef | null = GuildSkillRefMgr.it.getGuildSkillRefById(this.refId);
  private readonly now: GuildSkillLevelRef | null = GuildSkillLevelRefMgr.it.getGuildSkillLevelRefById(
    this.refId,
    this.level,
  );

  constructor(
    readonly refId: number,
    readonly level: number,
    private readonly guildLevel: number,
  ) {}

  getIcon = (): string => this.row?.icon ?? '';
  getTitle = (): string => this.row?.name ?? '';
  getContent = (): string => this.now?.desc ?? '';
  /**
   * Only the first item of the cost, whereas `canPay` checks the whole list.
   */
  getItem = (): ItemVO | undefined => ItemUtils.design2itemList(this.now?.cost)[0];
  canPay = (): boolean => ItemUtils.isCostEnough(ItemUtils.design2itemList(this.now?.cost));
  /** Maximum level at the current guild level; 0 while the technology is locked. */
  getCurrentGuildMaxSkillLevel = (): number =>
    GuildSkillLevelLimitRefMgr.it.getGuildSkillLevelLimitRefById(this.guildLevel, this.refId)?.maxLevel ?? 0;
  isLock = (): boolean => this.getCurrentGuildMaxSkillLevel() === 0;
  /**
   * Either the guild's limit or the end of the table stops upgrades. With a limit of 10, level 9
   * is also the maximum if level 10 has no row. A locked technology has limit 0 and counts as
   * maximal too.
   */
  isMaxLevel = (): boolean =>
    this.level >= this.getCurrentGuildMaxSkillLevel() ||
    !GuildSkillLevelRefMgr.it.getGuildSkillLevelRefById(this.refId, this.level + 1);

  getUnlockTip(): string {
    const level = skillUnlockLevel(GuildSkillLevelLimitRefMgr.it.getAllRefs(), this.refId);
    return level === undefined ? '' : `${Language.p48}${level}${Language.p49}`;
  }
}
