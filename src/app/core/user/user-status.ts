/** Status of the user's identity check; missing if none was requested. */
export const IdentificationStatus = { VERIFIED: 2, FAILED: 3, REQUIRED: 4 } as const;

/** Status of the user's document check; missing if none was requested. */
export const DocumentStatus = { REQUIRED: 0, VERIFIED: 1 } as const;
