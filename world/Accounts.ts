import { createHmac, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import type { Clock } from './Clock';
import { DAY } from './Clock';
import type { Store } from './Store';

const derive = promisify<string, string, number, Buffer>(scrypt);
const HASH_BYTES = 32;
/** How long an account's login and a checked login are good for. */
const TOKEN_LIFE = 7 * DAY;
const SIGN_LIFE = DAY / 2;

/** Accounts are kept under their names, of which one that objects know already would be lost. */
const NAME = /^(?!__proto__$)[\p{L}\p{N}_.@-]{1,30}$/u;

export type TokenState = 'valid' | 'expired' | 'wrong';

/** Names and passwords, and the signatures that carry a login from service to service. */
export class Accounts {
  constructor(
    private readonly store: Store,
    private readonly clock: Clock,
  ) {}

  /** The reason for a refusal, or nothing once the account is made. */
  async register(name: string, password: string): Promise<string | undefined> {
    if (!NAME.test(name)) return '账号请用 1 到 30 个字母、数字或汉字';
    if (password.length < 1 || password.length > 30) return '密码请用 1 到 30 个字符';
    const salt = randomBytes(16).toString('hex');
    const hash = (await derive(password, salt, HASH_BYTES)).toString('hex');
    const { accounts } = this.store.data;
    // Whoever lost the answer on the way asks again, and hears that the account is hers.
    if (Object.hasOwn(accounts, name))
      return (await this.passwordFits(name, password)) ? undefined : '这个账号已经有人用了';
    accounts[name] = { salt, hash };
    this.store.changed();
    return undefined;
  }

  async passwordFits(name: string, password: string): Promise<boolean> {
    const { accounts } = this.store.data;
    const account = Object.hasOwn(accounts, name) ? accounts[name] : undefined;
    const hash = await derive(password, account?.salt ?? '', HASH_BYTES);
    return !!account && timingSafeEqual(hash, Buffer.from(account.hash, 'hex'));
  }

  token(userType: string, openId: string): string {
    const end = this.clock.now() + TOKEN_LIFE;
    return `${end}.${this.sign('token', userType, openId, end)}`;
  }

  checkToken(token: string, userType: string, openId: string): TokenState {
    const [end = '', signature = ''] = token.split('.');
    if (!same(signature, this.sign('token', userType, openId, end))) return 'wrong';
    return Number(end) < this.clock.now() ? 'expired' : 'valid';
  }

  /** What the game server wants to see: the login was checked, by this world, not long ago. */
  loginSign(userType: string, openId: string, checkTime: number): string {
    return this.sign('login', userType, openId, checkTime);
  }

  checkLogin(sign: string, userType: string, openId: string, checkTime: number): TokenState {
    if (!openId || !same(sign, this.loginSign(userType, openId, checkTime))) return 'wrong';
    return checkTime + SIGN_LIFE < this.clock.now() ? 'expired' : 'valid';
  }

  private sign(...parts: (string | number)[]): string {
    return createHmac('sha256', this.store.data.secret)
      .update(JSON.stringify(parts.map(String)))
      .digest('hex');
  }
}

function same(a: string, b: string): boolean {
  const left = Buffer.from(a);
  const right = Buffer.from(b);
  return left.length === right.length && timingSafeEqual(left, right);
}
