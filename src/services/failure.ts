import type { ServiceAnswer, ServiceMessage } from "./serviceAnswer";

export const UNEXPECTED_ERROR_TEXT = "An unexpected error has occurred. Please try again later.";
export const UNREACHABLE_TEXT = "Unable to reach the Velmora servers, please verify you are online and try again.";

/** The request cache fails with `{ status, data }`, `apiClient` with `{ response: { status, data } }`. */
type Failure = {
  status?: unknown;
  originalStatus?: number;
  data?: unknown;
  message?: unknown;
  request?: unknown;
  response?: { status?: number; data?: unknown };
};

const asFailure = (failure: unknown): Failure => (typeof failure === "object" && failure ? failure : {});

/** The HTTP status, when there was an answer. The request cache keeps it apart for one that is no JSON, such as a gateway's. */
export function failureStatus(failure: unknown): number | undefined {
  const { response, status, originalStatus } = asFailure(failure);
  return response?.status ?? (typeof status === "number" ? status : originalStatus);
}

/** The service has judged the request. One that is down has not, nor has a hotel's page that answers in its place. */
export function isRefusal(failure: unknown): boolean {
  const status = failureStatus(failure) ?? 0;
  return status >= 400 && status < 500;
}

export function failureBody<Body = ServiceAnswer>(failure: unknown): Body | undefined {
  const { response, data } = asFailure(failure);
  const body = response?.data ?? data;
  return typeof body === "object" && body ? (body as Body) : undefined;
}

export function failureMessage(failure: unknown): ServiceMessage | undefined {
  const message = failureBody(failure)?.message;
  return typeof message === "object" && message ? message : undefined;
}

/** A request that was sent but never answered may have been carried out all the same. */
export function failureKind(failure: unknown): "answered" | "unanswered" | "unsent" {
  const { response, request, status } = asFailure(failure);
  if (response || typeof status === "number" || status === "PARSING_ERROR") return "answered";
  return request || status === "FETCH_ERROR" || status === "TIMEOUT_ERROR" ? "unanswered" : "unsent";
}

/** The service may have done what it was asked. A gateway says 504 when it has waited in vain for its answer. */
export const isOutcomeUnknown = (failure: unknown) => failureKind(failure) === "unanswered" || failureStatus(failure) === 504;

/** The text of a failed command. Without an answer it may have been carried out all the same. */
export const withLostAnswer = (text: string, failure: unknown) =>
  isOutcomeUnknown(failure) ? `${text.replace(/\w$/, "$&.")} There was no answer: it may be under way already.` : text;

type TextSource = "description" | "internalError" | "ownMessage";

/** The first text that a failure of either door offers, in the order of `sources`, else the fallback. */
export function failureText(failure: unknown, fallback = UNEXPECTED_ERROR_TEXT, sources: TextSource[] = ["description"]): string {
  const texts = { ...failureMessage(failure), ownMessage: asFailure(failure).message };
  return (
    sources
      .map((source) => texts[source])
      .map((text) => (typeof text === "string" ? text.trim() : ""))
      .find(Boolean) ?? fallback
  );
}

/** A query that has failed and has nothing to show. Unlike `isError` it stays true through the next try, and false after a lost poll. */
export const isFailedRead = (read: { currentData?: unknown; error?: unknown }) => read.currentData === undefined && Boolean(read.error);
