import { hooks } from '#engine/hooks';
import { loader } from '#engine/load/Loader';
import type { Node } from '#engine/Node';
import { nodeClasses } from '#engine/scene/classes';
import { textOffset } from '#engine/text/paint';
import { Label } from '#engine/ui/Label';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { registerViews } from '#framework/view/viewSources';
import { registerLook } from '#kit/look';
import { MusicManager } from '#kit/sound/MusicManager';
import { ErrorCatch } from '#platform/log/ErrorCatch';
import { controls } from '#ui/controls';
import { views } from '#ui/views';

/** Distance in pixels by which text is moved down in the native shell, which draws letters too high. */
const NATIVE_TEXT_LOWER = 3;

/** Whether a node belongs to the tutorial's overlay, which reports its taps to analytics itself. */
const isGuideNode = (node: Node): boolean =>
  ['mouseup', 'click'].some((type) =>
    node.listeners(type).some(({ caller }) => (caller as Partial<Named> | null)?.mediatorName === 'GuideMainScript'),
  );

interface Named {
  readonly mediatorName: string;
}

/** Shows a control's variable name on top of the control. Enabled by the URL parameter `label`. */
function showNodeName(node: Node): void {
  if (node.getChildByName('$testTxt')) return;
  const label = new Label();
  label.name = '$testTxt';
  label.fontSize = 20;
  label.text = node.$varName ?? node.name;
  node.addChild(label);
}

/** Registers the game's controls and views with the engine, and sets the engine's callbacks. */
export function connectEngine(): void {
  nodeClasses.add(controls);
  registerViews(views);
  registerLook();
  hooks.failed = (error, where) => ErrorCatch.instance.onCaught(error, where);
  loader.on('error', ErrorCatch.instance, ErrorCatch.instance.onMissing);
  hooks.skinTaken = (path, control) => AutoAssetMgr.it.trackingAssetImg(path, control);
  hooks.skinDropped = (path, control) => AutoAssetMgr.it.removerAssetRef(path, control);
  hooks.skinsLeft = (control) => AutoAssetMgr.it.holds.release(control);
  hooks.soundCalled = (path, volume) => MusicManager.ins().playFile(path, volume);
  hooks.tapEnded = (target) => {
    if (!isGuideNode(target)) AppFacade.dsp.event(NotifyName.GlobalClick, target);
  };
  if (host.isNative) textOffset.lower = NATIVE_TEXT_LOWER;
  if (WindowMgr.ins().urlParams.label) hooks.clickHeard = showNodeName;
}
