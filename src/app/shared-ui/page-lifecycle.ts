/** Lifecycle events of a page, passed on to its desktop and mobile views. */
export const PageLifecycle = { OnInit: 0, WillEnter: 1, WillLeave: 2 } as const;

export type PageLifecycle = (typeof PageLifecycle)[keyof typeof PageLifecycle];
