import { BaseProxy } from '#framework/facade/BaseProxy';

/** Base class of an activity's proxy that keeps all its data in `records`. */
export abstract class RecordsProxy extends BaseProxy {
  abstract readonly records: { clear(): void };

  override clear(): void {
    this.records.clear();
  }
}
