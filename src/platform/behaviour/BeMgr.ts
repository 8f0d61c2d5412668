import type { Node } from '#engine/Node';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { EBehaviorResult } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { FlumeClient } from '../log/FlumeClient';
import { LogEvent } from '../log/LogEvent';
import { BeTransVO } from './BeTransVO';

/**
 * Maximum time in milliseconds between two reports of the same tap: the stage and the request handler each send one.
 */
const SAME_TAP_MS = 10;

/** Latest tap on a control, as recorded by the behaviour tracker (`BeMgr`). */
export interface BeVO {
  operationId: string;
  varName: string;
  viewName: string;
  viewId: number;
  viewList: string;
  cmdCode: string;
  eventType: string;
  controlType: string;
  opTime: number;
  logGuideId: string;
  f4: string | undefined;
}

/** Behaviour manager: logs which control the player tapped, and which requests and views followed. */
export class BeMgr {
  static get it(): BeMgr {
    return singleton(this);
  }

  private readonly operations = new Map<string, string>();
  private readonly controls = new Map<number, BeVO>();
  private readonly links = new Map<string, BeTransVO>();
  private eventId = 0;
  private lastOperationId = '';
  private cause: string | undefined;

  /** Starts listening for taps. Called once at start-up. */
  init(): void {
    const { dsp } = AppFacade;
    dsp.on(NotifyName.GlobalClick, this, (node: Node) => this.onClickStage(node));
    dsp.on(NotifyName.Guide_GlobalClick_Log, this, (node: Node, guideId: string) => this.tap(node, { guideId }));
    dsp.on(NotifyName.MemoryWarn, this, this.onMemoryWarning);
  }

  /** Analytics: logs the tap on `node` as the cause of a request. Call it right before the request is sent. */
  bindCode(node: Node, cmdCode: number | string, eventType?: string): void {
    const tap = this.onClickStage(node, eventType, cmdCode);
    if (!tap) return;
    tap.cmdCode = String(cmdCode);
    this.operations.set(String(cmdCode), tap.operationId);
  }

  /** Analytics: records which tap opens a view. Call it right before the view opens. */
  bindView(viewName: string, link: BeTransVO): void {
    this.links.set(viewName, link);
  }

  /** Runs `show` and logs the views that it opens as results of a tap. `operationId` is the tap's id in the log. */
  causedBy(operationId: string | undefined, show: () => void): void {
    this.cause = operationId;
    try {
      show();
    } finally {
      this.cause = undefined;
    }
  }

  onViewAsked(viewName: string): void {
    if (this.cause) this.bindView(viewName, BeTransVO.createById(this.cause));
  }

  bindViews(viewNames: readonly string[], link: BeTransVO): void {
    for (const name of viewNames) this.bindView(name, link);
  }

  static addBeIgnoreFlag(node: Node): void {
    node.$beIgnoreFlag = true;
  }

  getVO(node: Node): BeVO | undefined {
    return this.controls.get(node.id);
  }

  getOperationId(cmdCode: number | string): string | undefined {
    return this.operations.get(String(cmdCode));
  }

  removeCode(cmdCode: number | string): void {
    this.operations.delete(String(cmdCode));
  }

  onClickStage(node: Node, eventType?: string, cmdCode: number | string = ''): BeVO | undefined {
    return this.tap(node, { eventType, cmdCode: String(cmdCode) });
  }

  private tap(
    node: Node,
    { eventType, cmdCode = '', guideId = '' }: { eventType?: string; cmdCode?: string; guideId?: string },
  ): BeVO | undefined {
    const control = trackedControl(node);
    const view = ViewMgr.it.getTop();
    if (!control || !view) return undefined;
    const known = this.controls.get(control.id);
    const now = Date.now();
    if (known && Math.abs(now - known.opTime) <= SAME_TAP_MS) return known;
    const tap: BeVO = Object.assign(known ?? ({} as BeVO), {
      operationId: LogEvent.genUUID(),
      varName: nameOf(control),
      viewName: view.mediatorName,
      viewId: control.id,
      viewList: ViewMgr.it.getNameList(),
      cmdCode,
      eventType: eventType ?? known?.eventType ?? 'click',
      controlType: control.$varClass ?? 'Button',
      opTime: now,
      logGuideId: guideId,
      f4: control.$f4,
    });
    this.controls.set(control.id, tap);
    this.lastOperationId = tap.operationId;
    FlumeClient.append(
      LogEvent.genTemplateLogVo('behavior', {
        from_type: `${tap.viewName}_${tap.varName}`,
        transaction_id: tap.operationId,
        control_type: tap.controlType,
        control_id: tap.varName,
        event_type: tap.eventType,
        event_id: ++this.eventId,
        view_name: tap.viewName,
        view_id: tap.viewId,
        view_list: tap.viewList || tap.viewName,
        f4: tap.f4,
        f8: tap.cmdCode,
        f9: AutoAssetMgr.it.gpuMemory,
        guide_id: tap.logGuideId,
      }),
    );
    return tap;
  }

  /** Logs that a view opened or closed, with the id of the tap that caused it. */
  sendBehaviorResult(
    result: EBehaviorResult,
    viewName: string,
    openingId: number,
    nameList: string,
    stayTime: number,
    ext: object = {},
  ): void {
    const opened = result === EBehaviorResult.OpenView && nameList ? `${nameList},${viewName}` : nameList;
    FlumeClient.append(
      LogEvent.genTemplateLogVo('behavior_result', {
        transaction_id: this.operationOf(viewName),
        event_type: result,
        event_id: ++this.eventId,
        view_name: viewName,
        view_id: openingId,
        view_list: opened || viewName,
        residence_time: stayTime,
        guide_id: Global.logGuideId,
        ...ext,
      }),
    );
  }

  private operationOf(viewName: string): string {
    const link = this.links.get(viewName);
    return link?.operationId || this.controls.get(link?.gId ?? 0)?.operationId || this.lastOperationId;
  }

  /** Removes the records of a closed view and of the taps in it. */
  removeView(viewName: string): void {
    this.links.delete(viewName);
    for (const [id, tap] of this.controls) if (tap.viewName === viewName) this.controls.delete(id);
  }

  private onMemoryWarning(level?: unknown): void {
    if (!Global.isAudit) return;
    const host = Global.wxSystemInfo;
    FlumeClient.append(
      LogEvent.genTemplateLogVo('memory_warning', {
        from_type: 'memWarn',
        transaction_id: LogEvent.genUUID(),
        warning_type: '1',
        memory_engine: AutoAssetMgr.it.gpuMemory,
        memory_app: '',
        ...(host && {
          total_mem: String(host.memorySize),
          warning_level: String(level ?? ''),
          f1: String(host.SDKVersion),
          f2: String(host.benchmarkLevel),
          f3: String(host.version),
          f4: host.wifiEnabled ? '1' : '0',
        }),
      }),
    );
  }
}

/** Finds the nearest node, from `node` upwards, that has a name and listens for taps. */
function trackedControl(node: Node): Node | undefined {
  for (let one: Node | null = node; one; one = one.parent) {
    if (one.destroyed) return undefined;
    if (!one.$beIgnoreFlag && one.$varName && (one.hasListener('click') || one.hasListener('mousedown'))) return one;
  }
  return undefined;
}

const nameOf = (node: Node): string =>
  node.$varName || node.$viewName || node.parent?.$varName || node.name || node.$varClass || '';
