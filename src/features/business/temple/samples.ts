import { TempleProxy } from './TempleProxy';
import { type GodRef, TempleRefMgr } from './TempleRefMgr';

/** Unlocks a god at this stage and level, without telling the server. Returns the god's design row. */
function setGodProgress(refId: number, stage: number, level: number): GodRef {
  const info = TempleProxy.re.getInfo(refId);
  if (info) Object.assign(info, { unlock: true, stage, level });
  return TempleRefMgr.it.getRef(refId)!;
}

function raiseSome(): void {
  setGodProgress(1, 3, 10);
  setGodProgress(2, 2, 6);
  setGodProgress(4, 1, 2);
}

export const sampleViewArguments = {
  TempleBuilding: raiseSome,
  TempleMain: () => setGodProgress(1, 2, 5),
  'TempleMain:full': () => setGodProgress(5, 3, 12),
  'TempleMain:locked': () => TempleRefMgr.it.getRef(3)!,
  SkillDialog: () => setGodProgress(2, 2, 6),
  AddDialog: raiseSome,
};
