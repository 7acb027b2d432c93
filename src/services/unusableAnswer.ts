import { ResponseCode, type ServiceAnswer } from "./serviceAnswer";
import { withoutNulls } from "./withoutNulls";

/** What a request may demand of a successful answer's body. */
export type AnswerCheck = (body: unknown) => boolean;

export const UNUSABLE_ANSWER_TEXT = "The answer of the Velmora servers could not be read.";

/** A hotel's or a proxy's page comes with a 200. */
export const isWebPage = (text: string, contentType: unknown) =>
  /html/i.test(String(contentType)) || /^\s*<(!doctype html|html)/i.test(text);

export type AnswerRules = {
  /** An answer that fails this check is a failure. */
  isUsable?: AnswerCheck;
  /** The name of the list that the answer is about. Left out, it is empty. */
  list?: string;
};

type Exchange = AnswerRules & { method?: string; status?: number; body: unknown };

/**
 * The service leaves out an empty list. An answer that has nothing else either, that refuses, or that counts more entries than it
 * brings says nothing of the list: what is deleted or sent whole by it would be lost.
 */
function withList(body: unknown, name: string): unknown {
  if (typeof body !== "object" || body === null || Object.keys(body).length === 0) return undefined;
  const { message, totalCount = 0, offset = 0, [name]: items } = body as ServiceAnswer & Record<string, unknown>;
  if (items != null) return Array.isArray(items) ? body : undefined;
  if ((message?.code ?? ResponseCode.SUCCESS) !== ResponseCode.SUCCESS || Number(totalCount) > Number(offset)) return undefined;
  return { ...body, [name]: [] };
}

/** What both doors hand on of an answer, or nothing for one that is a failure whatever its status says. */
export function usableBody({ method = "GET", status, body, isUsable, list }: Exchange): { data: unknown } | undefined {
  const isEmpty = body == null || body === "";
  if (isUsable ? !isUsable(body) : isEmpty && method.toUpperCase() === "GET" && status !== 204) return undefined;
  const data = list ? withList(body, list) : body;
  return list && !data ? undefined : { data: withoutNulls(data) };
}
