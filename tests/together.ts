import './headless';
import { afterAll } from 'vitest';
import { loader } from '#engine/load/Loader';
// Load this module in advance. If a test file ended during its lazy import, later files could never load it.
import '#engine/skeleton/buildSkeleton';
import { resetGlobalState } from './resetGlobalState';

/** Maximum wait for pending files at the end of a test file: some tests keep a file loading forever. */
const MAX_WAIT_MS = 100;

// Earlier test files of this process have changed global state.
resetGlobalState();
// Wait for pending files, which would otherwise arrive during the next test file.
afterAll(() => Promise.race([loader.idle(), new Promise<void>((resolve) => setTimeout(resolve, MAX_WAIT_MS))]));
