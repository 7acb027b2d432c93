/** What the user was trying to reach when asked to link a partner account. */
export const LinkAccountReason = { automationProject: 0, osUpdate: 1, showroomAndDemo: 2 } as const;
export type LinkAccountReason = (typeof LinkAccountReason)[keyof typeof LinkAccountReason];
