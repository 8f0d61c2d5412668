import { createHash } from 'node:crypto';
import type { ServiceRequest } from './serveRequest';

/** Test of the first purchase: one half of the players is offered diamonds, the other half a monthly card. */
const TEST = { testId: 1, testCode: 'firstRechargeType' };
const GROUPS = 2;

export const listAbTests = () => [TEST];

export function listTestGroups(call: ServiceRequest) {
  if (!isSigned(call)) return { code: 403 };
  const playerId = Number(call.field('playerId'));
  const tests = call.field('testIds').split(',').map(Number);
  const data = tests
    .filter((testId) => testId === TEST.testId)
    .map((testId) => ({ testId, group: 1 + (playerId % GROUPS), sessionId: `${testId}-${playerId}` }));
  return { code: 200, data };
}

export const confirmTestStep = (call: ServiceRequest) => ({ code: isSigned(call) ? 200 : 403 });

/**
 * Whether the signature is valid: the MD5 hash of all signed fields in alphabetical order, followed by the key.
 * `productCode` isn't signed.
 */
function isSigned({ world, text }: ServiceRequest): boolean {
  const { sign, productCode: _, ...fields } = Object.fromEntries(new URLSearchParams(text));
  const { abTestKey } = world.options;
  const names = Object.keys(fields).sort();
  const signed = names.map((name) => `${name}=${fields[name]}&`).join('') + abTestKey;
  return !!abTestKey && sign === createHash('md5').update(signed).digest('hex');
}
