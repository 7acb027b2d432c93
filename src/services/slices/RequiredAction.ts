/** What blocks an automation account until the dealer resolves it. */
export type RequiredAction = { type: string; title?: string; summary?: string; [field: string]: unknown };
