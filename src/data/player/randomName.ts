import { pickRandom } from '#framework/util/pickRandom';
import { RoleNameRefMgr } from '../ref/tables/PlayerRefs';

/** Combines a random surname and a random given name from the design tables. */
export function getRandomName(): string {
  const rows = RoleNameRefMgr.it.getRoleNameRefList();
  const all = (part: 'xing' | 'ming'): string[] => rows.map((row) => row[part]).filter(Boolean);
  return (pickRandom(all('xing')) ?? '') + (pickRandom(all('ming')) ?? '');
}
