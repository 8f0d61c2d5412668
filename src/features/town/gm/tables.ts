import { table } from '#data/ref/table';

/** Vietnamese texts that testers display to check the characters. Used by `VietnameseTextTest`. */
export const vnLangRef = { ...table('vnLangRef', 'dictId', { dictId: 'int', vn: 'str' }), when: 'alone' } as const;
