import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { SysLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { guildNoctivagantRewardRef, guildNoctivagantTitleRef } from './tables';

export type GuildNoctivagantRewardRef = RowOf<typeof guildNoctivagantRewardRef>;
export type GuildNoctivagantTitleRef = RowOf<typeof guildNoctivagantTitleRef>;

const rewards = refs(guildNoctivagantRewardRef, { id: 'rowOf', all: 'getAllRefs', by: { ofType: 'type' } });
const titles = refs(guildNoctivagantTitleRef, { id: 'rowOf', all: 'getAllRefs' });

function warn(table: string, key: number): void {
  SysLog.error(`获取不到配置表${table},类型:${key}`);
}

export class GuildNoctivagantRefMgr {
  static get it(): GuildNoctivagantRefMgr {
    return singleton(this);
  }

  getRewardRef = (id: number): GuildNoctivagantRewardRef | null => rewards.it.rowOf(id);
  getAllRewardRef = (): readonly GuildNoctivagantRewardRef[] => rewards.it.getAllRefs();

  getRewardRefsWithType(type: number): readonly GuildNoctivagantRewardRef[] {
    const rows = rewards.it.ofType(type);
    if (rows.length === 0) warn('GuildNoctivagantRewardRef', type);
    return rows;
  }

  getTitleRef(refId: number): GuildNoctivagantTitleRef | null {
    const row = titles.it.rowOf(refId);
    if (!row) warn('GuildNoctivagantTitleRef', refId);
    return row;
  }

  getAllTitleRef = (): readonly GuildNoctivagantTitleRef[] => titles.it.getAllRefs();
}
