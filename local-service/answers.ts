import type { Context, Hono } from "hono";
import type { ContentfulStatusCode } from "hono/utils/http-status";
import type { Session, User } from "./world";

/** `user` and `session` are set on every path that needs a token. */
export type ServiceEnv = { Variables: { user: User; session: Session } };
export type Routes = Hono<ServiceEnv>;
export type Call = Context<ServiceEnv>;

type Details = { code?: number; title?: string; internalError?: string; developerDetails?: string; body?: object };

/** Thrown by a route; answered in the service's own form. `body` stands beside `message`. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    description: string,
    readonly details: Details = {},
  ) {
    super(description);
  }

  toResponse() {
    const { code = this.status, title = "Error", internalError = "", developerDetails = "", body } = this.details;
    const message = { code, title, description: this.message, internalError, developerDetails };
    return Response.json({ ...body, message }, { status: this.status });
  }
}

export function ok(call: Call, body: object = {}) {
  return call.json({ ...body, message: { code: 200, description: "Success" } });
}
