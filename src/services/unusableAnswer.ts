/** What a request may demand of a successful answer's body. */
export type AnswerCheck = (body: unknown) => boolean;

export const UNUSABLE_ANSWER_TEXT = "The answer of the Velmora servers could not be read.";

export function hasList(name: string): AnswerCheck {
  return (body) => Array.isArray((body as Record<string, unknown> | null | undefined)?.[name]);
}

export const hasItems = hasList("items");

/** A hotel's or a proxy's page comes with a 200. */
export const isWebPage = (text: string, contentType: unknown) =>
  /html/i.test(String(contentType)) || /^\s*<(!doctype html|html)/i.test(text);

type Exchange = { method?: string; status?: number; body: unknown; isUsable?: AnswerCheck };

/** Both doors count these as failures, whatever the status says: a read that brings nothing, and a body that fails its check. */
export function isUnusableAnswer({ method = "GET", status, body, isUsable }: Exchange) {
  if (isUsable) return !isUsable(body);
  return method.toUpperCase() === "GET" && status !== 204 && (body == null || body === "");
}
