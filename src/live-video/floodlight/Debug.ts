/** The player's diagnostic sink. It discards what it is given; a breakpoint here shows a whole session. */
export function Debug(_text: string) {}
