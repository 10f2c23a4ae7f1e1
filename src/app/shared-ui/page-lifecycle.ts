/** Tells the desktop and mobile views of a page what happens to the page around them. */
export const PageLifecycle = { OnInit: 0, WillEnter: 1, WillLeave: 2 } as const;

export type PageLifecycle = (typeof PageLifecycle)[keyof typeof PageLifecycle];
