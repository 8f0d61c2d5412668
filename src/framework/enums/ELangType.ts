/** Language codes. "cn" is the default; files in other languages have the code as a prefix. */
export const ELangType = { CN: 'cn', TW: 'tw', US: 'us', VN: 'vn', KR: 'kr' } as const;
