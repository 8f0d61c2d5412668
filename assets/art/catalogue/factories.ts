import { factoryYard, foreman, raidBackdrop, workshop, workshopGlow } from '../factories';
import type { PictureRule } from './request';

/** Pictures of the foreman, by file name. The number is the workshop's state: 1 idle, 2 producing, 3 goods ready. */
const FOREMEN: Readonly<Record<string, number>> = {
  cg_03_2: 1,
  cg_02_2: 2,
  cg_04_2: 3,
  cg_05_1: 1,
  cg_05_2: 2,
  cg_05_3: 3,
};

const CHALLENGES: Readonly<Record<string, readonly [text: string, tint: string]>> = {
  cg_jd: ['轻松', '#41b361'],
  cg_pt: ['寻常', '#429ed9'],
  cg_kn: ['棘手', '#9c6cf8'],
  cg_jk: ['凶险', '#ff5c55'],
};

export const factoryPictureRules: readonly PictureRule[] = [
  [/^ui\/superFactory\/yard$/, factoryYard],
  [/^ui\/superFactory\/light$/, workshopGlow],
  [/^ui\/superFactory\/(?:new\/)?cg_0\d_\d$/, ({ name }) => foreman(FOREMEN[name] ?? 1)],
  [/^ui\/superFactory\/new\/cg_[a-z]+$/, ({ name }) => raidBackdrop(...(CHALLENGES[name] ?? CHALLENGES.cg_jd!))],
  [/^ui\/superFactory\/new\/[a-z]+$/, ({ name }) => workshop(name)],
];
