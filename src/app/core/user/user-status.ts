/** How far the check of the user's identity is; nothing when none was asked for. */
export const IdentificationStatus = { VERIFIED: 2, FAILED: 3, REQUIRED: 4 } as const;

/** How far the check of the user's documents is; nothing when none were asked for. */
export const DocumentStatus = { REQUIRED: 0, VERIFIED: 1 } as const;
