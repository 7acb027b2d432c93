/**
 * Types the envelope of the service's answers, the pages of its lists and the query that asks for
 * them. All parts of a message are optional, so readers must allow for their absence.
 */
export type ServiceMessage = {
  code?: number;
  title?: string;
  /** A sentence for the user. */
  description?: string;
  internalError?: string;
  developerDetails?: string;
};

/** Values of a message's `code`. */
export const ResponseCode = { SUCCESS: 200 } as const;

export type ServiceAnswer = { message?: ServiceMessage };

export type PagedResult<Item> = { items: Item[]; totalCount: number; updateType: string; offset: number; limit: number };

export type ListQuery = { offset?: number; limit?: number; sort?: string; filter?: string; search?: string };
