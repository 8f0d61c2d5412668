import { SysLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import { refs } from '../refs';
import type { RowOf } from '../table';
import { shieldWordRef } from './tables';

export const ShieldWordUtil = {
  /** Decodes a blocked word, stored as one arbitrary character followed by Base64. */
  decrypt(stored: string): string {
    const bytes = Uint8Array.from(atob(stored.slice(1)), (char) => char.charCodeAt(0));
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  },
};

export class ShieldWordRefMgr extends refs(shieldWordRef, { id: 'getShieldWordRefById', all: 'listStored' }) {
  static override get it(): ShieldWordRefMgr {
    return singleton(this);
  }

  private readonly words = this.listStored().flatMap((row) => {
    try {
      return [{ ...row, name: ShieldWordUtil.decrypt(row.name).trim() }];
    } catch (error) {
      SysLog.error('ShieldWordRefMgr解析时出错', row.refId, error);
      return [];
    }
  });

  /** Words that are blocked in names and messages. */
  getShieldWordRefList(): readonly RowOf<typeof shieldWordRef>[] {
    return this.words;
  }
}
