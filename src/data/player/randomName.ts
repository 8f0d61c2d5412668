import { RoleNameRefMgr } from '../ref/tables/PlayerRefs';

const pick = (names: readonly string[]): string => names[Math.floor(Math.random() * names.length)] ?? '';

/** A surname and a given name of the table. */
export function getRandomName(): string {
  const rows = RoleNameRefMgr.it.getRoleNameRefList();
  const all = (part: 'xing' | 'ming'): string[] => rows.map((row) => row[part]).filter(Boolean);
  return pick(all('xing')) + pick(all('ming'));
}
