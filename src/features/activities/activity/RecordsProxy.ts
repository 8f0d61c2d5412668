import { BaseProxy } from '#framework/facade/BaseProxy';

/** Base class of activity proxies that keep all their data in `records`. */
export abstract class RecordsProxy extends BaseProxy {
  abstract readonly records: { clear(): void };

  override clear(): void {
    this.records.clear();
  }
}
