const LEVELS = ['trace', 'debug', 'info', 'warn', 'error', 'off'] as const;
export type LogLevel = (typeof LEVELS)[number];

/** Writes messages to the browser's console if they are at or above its level. */
export class Logger {
  constructor(
    readonly name: string,
    private level: LogLevel,
  ) {}

  readonly trace = this.writer('trace');
  readonly debug = this.writer('debug');
  readonly info = this.writer('info');
  readonly warn = this.writer('warn');
  readonly error = this.writer('error');
  readonly log = this.info;

  setLevel(level: LogLevel): void {
    this.level = level;
  }

  enableAll(): void {
    this.level = 'trace';
  }

  disableAll(): void {
    this.level = 'off';
  }

  private writer(level: Exclude<LogLevel, 'off'>): (...values: unknown[]) => void {
    // `console.trace` would add a stack trace to every message.
    const method = level === 'trace' ? 'debug' : level;
    return (...values) => {
      if (LEVELS.indexOf(level) >= LEVELS.indexOf(this.level)) console[method](`[${this.name}]`, ...values);
    };
  }
}

export const SysLog = new Logger('sys', 'trace');
export const NetLog = new Logger('net', 'trace');
export const ViewLog = new Logger('view', 'trace');
export const BeLog = new Logger('be', 'error');
export const AssetsLog = new Logger('assets', 'trace');
export const LoginLog = new Logger('LoginLog', 'trace');
export const GameLog = new Logger('game', 'error');

export enum LOG_MGR_TYPE {
  SYS = 1,
  NET = 2,
  DEV = 3,
  VIEW = 4,
  BE = 5,
  ASSETS = 6,
}

const switchable = {
  [LOG_MGR_TYPE.SYS]: SysLog,
  [LOG_MGR_TYPE.NET]: NetLog,
  [LOG_MGR_TYPE.VIEW]: ViewLog,
  [LOG_MGR_TYPE.BE]: BeLog,
  [LOG_MGR_TYPE.ASSETS]: AssetsLog,
};

export const LogMgr = {
  /** Turns on one logger of `switchable` and turns off the others. `LoginLog` and `GameLog` keep their levels. */
  enableOneLog(type: keyof typeof switchable): void {
    for (const logger of Object.values(switchable)) logger.disableAll();
    switchable[type].enableAll();
  },
};
