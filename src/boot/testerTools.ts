import { RefLoader } from '#data/ref/RefLoader';
import { loader } from '#engine/load/Loader';
import { GmMemoryView } from '#features/town/gm/view/GmMemoryView';
import { GmView } from '#features/town/gm/view/GmView';
import { AssetConfig } from '#framework/assets/AssetConfig';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LoadManager } from '#platform/procedure/LoadManager';
import { initLayers, initManagers, loadAtlasIndex, openLogin, plugInLogin } from './startGame';

// Tools for testers. This module is downloaded only when a tester opens a tool, never by players.

export { doSave } from '#framework/util/doSave';

const TOOLS = { F9: GmMemoryView, F10: GmView };

const openMemoryView = (): void =>
  ViewMgr.it.push(GmMemoryView, {
    versions: loadVersionLines,
    async index() {
      await loadAtlasIndex();
      await plugInLogin();
    },
    open: openLogin,
    scenes: () => LoadManager.it.loadUiJson(),
    tables: () => RefLoader.it.loadRef(),
  });

export function toggleTool(key: keyof typeof TOOLS): void {
  const tool = TOOLS[key];
  if (ViewMgr.it.getMediator(tool.NAME)) ViewMgr.it.popByName(tool.NAME);
  else if (tool === GmView) ViewMgr.it.push(GmView);
  else openMemoryView();
}

/** Opens a tool in which the tester runs the start-up steps one by one, in place of the normal start. */
export function startByHand(): void {
  initManagers();
  initLayers();
  openMemoryView();
}

/**
 * Loads the plain-text version of the manifest, in which each path is followed by a line with the file's versioned
 * name.
 */
async function loadVersionLines(): Promise<void> {
  const lines = (await loader.loadText(AssetConfig.JSON_VERSION_NEW, true))?.split(/\r?\n/) ?? [];
  const versions: Record<string, string> = {};
  for (let at = 0; at + 1 < lines.length; at += 2) versions[lines[at]!] = lines[at + 1]!;
  loader.versions = versions;
}
