import type { ApiRequest } from "./api";
import type { AnswerCheck, AnswerRules } from "./unusableAnswer";

type ParameterNames<Path extends string> = Path extends `${string}{${infer Name}}${infer Rest}` ? Name | ParameterNames<Rest> : never;

/** An endpoint's argument must hold every `{name}` of its path. */
type Argument<Path extends string> = [ParameterNames<Path>] extends [never] ? unknown : Record<ParameterNames<Path>, string | number>;

/** One segment of an address. Dot segments survive encoding and would climb out of the path, so they have none. */
export function encodeSegment(value: unknown): string | undefined {
  const text = String(value ?? "");
  return ["", ".", ".."].includes(text) ? undefined : encodeURIComponent(text);
}

function builder(method: string, remainderAs: "query" | "body", rules?: AnswerRules) {
  return <Path extends string>(path: Path) =>
    (argument: Argument<Path>): ApiRequest => {
      let url: string = path;
      let remainder: unknown = argument;
      for (const [placeholder, name] of path.matchAll(/\{(\w+)\}/g)) {
        const { [name]: value, ...rest } = remainder as Record<string, unknown>;
        const segment = encodeSegment(value);
        if (!segment) return { refusal: `Valid ${name} is required` };
        url = url.replace(placeholder, segment);
        remainder = rest;
      }
      if (remainderAs === "body") return { url, method, body: remainder };
      return { url, method, params: remainder as object | undefined, headers: { "Cache-Control": "no-cache" }, ...rules };
    };
}

export const get = builder("GET", "query");
/** For a list under `items`, which the service leaves out where there are none. */
export const getList = builder("GET", "query", { list: "items" });
/** Likewise for a list under another name. */
export const getListUnder = (name: string) => builder("GET", "query", { list: name });
/** For a list that is the whole answer: any other answer is a failure. */
export const getArray = builder("GET", "query", { isUsable: Array.isArray });
export const post = builder("POST", "body");
export const put = builder("PUT", "body");
export const patch = builder("PATCH", "body");
export const del = builder("DELETE", "body");
/** The v2 customer and location families take a deletion's argument from the query. */
export const delByQuery = builder("DELETE", "query");

/** For a service that also refuses with a 200: what it then answers is a failure. */
export const accepted =
  <Argument>(request: (argument: Argument) => ApiRequest, isUsable: AnswerCheck) =>
  (argument: Argument): ApiRequest => ({ ...request(argument), isUsable });
