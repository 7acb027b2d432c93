/** What a request may demand of a successful answer's body. */
export type AnswerCheck = (body: unknown) => boolean;

export const UNUSABLE_ANSWER_TEXT = "The answer of the Velmora servers could not be read.";

export const hasItems: AnswerCheck = (body) => Array.isArray((body as { items?: unknown } | null | undefined)?.items);

type Exchange = { method?: string; status?: number; body: unknown; isUsable?: AnswerCheck };

/** Both doors count these as failures, whatever the status says: a read that brings nothing, and a body that fails its check. */
export function isUnusableAnswer({ method = "GET", status, body, isUsable }: Exchange) {
  if (isUsable) return !isUsable(body);
  return method.toUpperCase() === "GET" && status !== 204 && (body == null || body === "");
}
