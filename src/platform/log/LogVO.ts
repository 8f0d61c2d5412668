import { installation, LaunchConfig } from '#framework/config/LaunchConfig';

export type LogKind =
  'client_event' | 'client_event_open' | 'behavior' | 'behavior_result' | 'memory_warning' | 'exception';

/** Record for the log collector. The fields are sent in the order in which they were set. */
export class LogVO {
  [field: string]: unknown;
  log_name: LogKind;
  log_millis: number;
  log_time: string;
  log_uuid: string;

  constructor(kind: LogKind) {
    const now = Date.now();
    this.log_name = kind;
    this.log_millis = now;
    this.log_time = LogVO.timeFormat(now, 'Y-M-D h:m:s');
    this.log_uuid = LaunchConfig.generateUUID();
  }

  static getUUID(): string {
    return installation.id();
  }

  static timeFormat(ms: number, format = 'Y/M/D h:m:s'): string {
    const date = new Date(ms);
    const values: Record<string, number> = {
      Y: date.getFullYear(),
      M: date.getMonth() + 1,
      D: date.getDate(),
      h: date.getHours(),
      m: date.getMinutes(),
      s: date.getSeconds(),
    };
    return format.replace(/[YMDhms]/g, (letter) => String(values[letter]).padStart(2, '0'));
  }
}
