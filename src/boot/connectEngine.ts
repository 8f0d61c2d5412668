import { hooks } from '#engine/hooks';
import { nodeClasses, scriptClasses } from '#engine/scene/classes';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { registerLook } from '#kit/look';
import { ErrorCatch } from '#platform/log/ErrorCatch';
import { sceneNodes, sceneScripts } from '#ui/registry';

/** Connects the game to what the engine offers it to hook into. */
export function connectEngine(): void {
  nodeClasses.add(sceneNodes);
  scriptClasses.add(sceneScripts);
  registerLook();
  hooks.failed = (error, where) => ErrorCatch.instance.onCaught(error, where);
  hooks.skinTaken = (path, control) => AutoAssetMgr.it.trackingAssetImg(path, control);
  hooks.skinDropped = (path, control) => AutoAssetMgr.it.removerAssetRef(path, control);
  hooks.tapEnded = (target) => AppFacade.dsp.event(NotifyName.GlobalClick, target);
}
