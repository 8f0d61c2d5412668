import { appendFileSync, readFileSync } from 'node:fs';
import { it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { stage } from '#engine/Stage';
import { TaskProxy } from '#features/task/TaskProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { startWorld } from '../world/world';
import { enter } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const out = (s: string) => appendFileSync('/tmp/pl/auto.log', `${s}\n`);
it('plays', async () => {
  for (const level of ['warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation((...v) => out(`${level}: ${v.map(String).join(' ').slice(0, 300)}`));
  const world = await startWorld({ port: 0 });
  await startClient(world);
  await enter(driver, 'alin');
  const p = [...world.players.values()].at(-1)!;
  const d: any = driver;
  const can = (n: string): boolean => {
    const r = d.constructor;
    void r;
    try {
      return !!probe(n);
    } catch {
      return false;
    }
  };
  const probe = (n: string) => {
    // direct look for a reachable control
    const f = (node: any, step: string): any => {
      if (/^\d+$/.test(step)) return node.getCell?.(Number(step)) ?? node.getChildAt(Number(step));
      for (const c of [...node.children].reverse()) {
        if (!c.visible) continue;
        const r = c.$varName === step || c.name === step ? c : f(c, step);
        if (r) return r;
      }
      return null;
    };
    const node = n.split('/').reduce<any>((at, s) => at && f(at, s), stage);
    if (!node) return false;
    const at = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
    return node.contains(stage.nodeAt(at.x, at.y));
  };
  const q = async (n: string) => {
    if (!can(n)) return false;
    await driver.tap(n);
    await driver.advance(700);
    await new Promise((r) => setTimeout(r, 15));
    return true;
  };
  const texts = (n: any): string =>
    !n.visible ? '' : typeof n.text === 'string' && n.text ? n.text : n.children.map(texts).filter(Boolean).join(' ');
  let last = '';
  let same = 0;
  const t0 = world.clock.now();
  const real = Date.now();
  for (let k = 0; k < 900 && Date.now() - real < 80000; k++) {
    const v = driver.views();
    const top = v.at(-1)!;
    const task = TaskProxy.re.getMainTask();
    if (!task) {
      out('NO TASK');
      break;
    }
    const fc = task.row.finishCondition as any;
    const ready = task.info.state === 2;
    const line = `${v.slice(1).join('>')} | ${task.row.id} ${task.row.desc} ${ready ? 'READY' : ''} L${GlobalData.player.level} $${p.record.items[100001]}`;
    const key = line.replace(/\$.*/, '');
    if (key === last) {
      if (++same > 60) {
        out(`STUCK ${line}`);
        out(texts(ViewMgr.it.getTop()!.view).slice(0, 400));
        let h: any = stage.nodeAt(40, 60);
        const ch = [];
        while (h) {
          ch.push(`${h.$varName ?? ''}/${h.name ?? ''}/${h.constructor.name}`);
          h = h.parent;
        }
        out('AT BACK: ' + ch.join(' < '));
        const { UIHelper } = await import('#kit/UIHelper');
        void UIHelper;
        break;
      }
    } else {
      same = 0;
      out(`${Math.round((world.clock.now() - t0) / 1000)}s ${line}`);
    }
    last = key;
    world.clock.advance(3000);
    const tap = async (...names: string[]) => {
      for (const n of names) if (await q(n)) return true;
      stage.pointer('down', 375, 1320);
      await driver.nextFrame();
      stage.pointer('up', 375, 1320);
      await driver.advance(900);
      return false;
    };
    if (top === 'MainCityView') await q('viewTask');
    else if (top === 'MainTaskDialogView') await q('btnGO');
    else if (top === 'BuildingBuildlDialog') await tap('btnBuild', 'btnGoto');
    else if (top === 'IndustryMain') {
      if (ready) await tap('btnClose');
      else if (fc.type === 'hire') await tap('btnExtension');
      else if (fc.type === 'level') await tap('btnExtend');
      else await tap('btnClose');
    } else if (top === 'BuildingExtensionDialog') await tap('btnExtension');
    else if (top === 'BagView') {
      if (ready || fc.type !== 'useItem') await q('btnBack');
      else {
        const want = task.row.desc.replace('在背包里使用', '');
        let ok = false;
        for (let i = 0; i < 10 && !ok; i++) {
          if (!(await q(`listItem/${i}`))) continue;
          const top2 = ViewMgr.it.getTop()!;
          if (top2.mediatorName === 'BagView') continue;
          const tx = texts(top2.view);
          if (tx.includes(want)) {
            ok = await q('btnUse');
            out(`  used ${tx.slice(0, 60)}`);
          } else await tap('btnClose');
        }
        if (!ok) {
          out(`  ITEM NOT FOUND ${want}`);
          break;
        }
      }
    } else if (top === 'TaskView') {
      if (ready) await q('btnBack');
      else if (!(await q('list/0/btnGet')) && !(await q('list/0/btn'))) {
        out(`  TASKVIEW ${texts(ViewMgr.it.getTop()!.view).slice(0, 200)}`);
        await q('btnBack');
      }
    } else if (top === 'IdentityPreView') {
      if (ready || !(await q('btnDaily'))) await q('btnBack');
    } else if (!(await q('btnOK')) && !(await q('btnClose'))) await tap('btnGet', 'btnTake');
  }
  void readFileSync;
  await world.close();
}, 120000);
