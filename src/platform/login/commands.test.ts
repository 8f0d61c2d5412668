import { afterEach, expect, it, vi } from 'vitest';
import { GameLog } from '#framework/log/loggers';
import { GameProcedure } from '../procedure/GameProcedure';
import { LoadManager } from '../procedure/LoadManager';
import { QvLoginCmd } from './commands';
import { type Question, talk } from './talk';

afterEach(() => void vi.restoreAllMocks());

it("asks the player to retry if the scenes for the login can't be loaded", async () => {
  vi.spyOn(GameLog, 'error').mockImplementation(() => {});
  vi.spyOn(LoadManager.it, 'preLoadUiJson').mockRejectedValueOnce(new Error('offline')).mockResolvedValue();
  const begin = vi.spyOn(GameProcedure, 'initGame').mockImplementation(() => {});
  const questions: Question[] = [];
  vi.spyOn(talk, 'ask').mockImplementation((question) => void questions.push(question));
  await new QvLoginCmd().execute();
  expect(begin).not.toHaveBeenCalled();
  questions[0]!.confirm();
  await vi.waitFor(() => expect(begin).toHaveBeenCalledOnce());
});
