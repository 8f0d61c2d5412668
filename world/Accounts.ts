import { createHmac, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import type { Clock } from './Clock';
import { DAY } from './Clock';
import type { AccountRecord, Store } from './Store';

const derive = promisify<string, string, number, Buffer>(scrypt);
const HASH_BYTES = 32;
/** Lifetimes in milliseconds: the login token, and the signature that the client gets for a valid token. */
const TOKEN_LIFE = 7 * DAY;
const LOGIN_CHECK_LIFE = DAY / 2;

/** Valid account names. `__proto__` is excluded because accounts are stored in an object under their names. */
const ACCOUNT_NAME = /^(?!__proto__$)[\p{L}\p{N}_.@-]{1,30}$/u;

export type TokenState = 'valid' | 'expired' | 'wrong';

/** Registers accounts, and signs the tokens that prove a login to the HTTP services and the game server. */
export class Accounts {
  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
  ) {}

  /**
   * Creates an account. Returns the reason for a refusal, or nothing on success. With `isOpen` false, refuses new
   * accounts.
   */
  async register(name: string, password: string, isOpen: boolean): Promise<string | undefined> {
    if (!ACCOUNT_NAME.test(name)) return '账号请用 1 到 30 个字母、数字或汉字';
    if (password.length < 1 || password.length > 30) return '密码请用 1 到 30 个字符';
    const record = await this.createRecord(password);
    const { accounts } = this.store.data;
    // A client that lost the response repeats the registration with the same password: accept that.
    if (Object.hasOwn(accounts, name))
      return (await this.passwordFits(name, password)) ? undefined : '这个账号已经有人用了';
    if (!isOpen) return '暂不接受新用户';
    accounts[name] = record;
    this.store.changed();
    return undefined;
  }

  /** Replaces the password of an account, which also ends its logins. Returns the new password. */
  async resetPassword(name: string): Promise<string> {
    const password = randomBytes(5).toString('hex');
    this.store.data.accounts[name] = await this.createRecord(password);
    return password;
  }

  async passwordFits(name: string, password: string): Promise<boolean> {
    const account = this.find(name);
    const hash = await derive(password, account?.salt ?? '', HASH_BYTES);
    return !!account && timingSafeEqual(hash, Buffer.from(account.hash, 'hex'));
  }

  token(userType: string, openId: string): string {
    const end = this.loginTime(openId) + TOKEN_LIFE;
    return `${end}.${this.sign('token', userType, openId, end)}`;
  }

  checkToken(token: string, userType: string, openId: string): TokenState {
    const [end = '', signature = ''] = token.split('.');
    const isSigned = isSameSignature(signature, this.sign('token', userType, openId, end));
    if (!isSigned || this.isOutdated(openId, Number(end) - TOKEN_LIFE)) return 'wrong';
    return Number(end) < this.clock.now() ? 'expired' : 'valid';
  }

  /**
   * Time of a login that takes place now. Logins before the last password change are invalid, and this change can be in
   * the future if the machine's clock was set back. The time is then that of the change.
   */
  loginTime(name: string): number {
    return Math.max(this.clock.now(), this.find(name)?.since ?? 0);
  }

  /** Signs a successful login check. The client sends the signature to the game server to log in. */
  loginSign(userType: string, openId: string, checkTime: number): string {
    return this.sign('login', userType, openId, checkTime);
  }

  checkLogin(sign: string, userType: string, openId: string, checkTime: number): TokenState {
    const isSigned = isSameSignature(sign, this.loginSign(userType, openId, checkTime));
    if (!openId || !isSigned || this.isOutdated(openId, checkTime)) return 'wrong';
    return checkTime + LOGIN_CHECK_LIFE < this.clock.now() ? 'expired' : 'valid';
  }

  private find(name: string): AccountRecord | undefined {
    const { accounts } = this.store.data;
    return Object.hasOwn(accounts, name) ? accounts[name] : undefined;
  }

  private async createRecord(password: string): Promise<AccountRecord> {
    const salt = randomBytes(16).toString('hex');
    const hash = (await derive(password, salt, HASH_BYTES)).toString('hex');
    return { salt, hash, since: this.clock.now() };
  }

  /** Whether the account was deleted, or its password changed, after a login at `time`. */
  private isOutdated(name: string, time: number): boolean {
    const account = this.find(name);
    return !account || time < (account.since ?? 0);
  }

  private sign(...parts: (string | number)[]): string {
    return createHmac('sha256', this.store.data.secret)
      .update(JSON.stringify(parts.map(String)))
      .digest('hex');
  }
}

function isSameSignature(a: string, b: string): boolean {
  const left = Buffer.from(a);
  const right = Buffer.from(b);
  return left.length === right.length && timingSafeEqual(left, right);
}
