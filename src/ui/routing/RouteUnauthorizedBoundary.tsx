/*
 * Keeps what a child throws while rendering, and decides in `render` where it leads. The redirect
 * changes the location's key, which clears the failure and brings the children back.
 */
import { Component, type ReactNode } from "react";
import { type Location, Navigate } from "react-router";
import { failureStatus } from "~/services/failure";
import { RoutePath } from "~/services/session/RoutePath";

type Props = { children: ReactNode; location: Pick<Location, "key">; isOps?: boolean; isLoggedIn?: boolean };
/**
 * `hasError` is separate because the thrown value may itself be undefined.
 */
type State = { hasError: boolean; failure?: unknown };

/** Turns a thrown 401 into a redirect to the user's start page. Every other failure goes on to the next boundary. */
export class RouteUnauthorizedBoundary extends Component<Props, State> {
  state: State = { hasError: false };

  static getDerivedStateFromError(failure: unknown): State {
    return { hasError: true, failure };
  }

  componentDidUpdate(previous: Props, before: State) {
    // A failure that arrives together with a new location is kept, since `before` had none yet.
    if (before.hasError && previous.location.key !== this.props.location.key) this.setState({ hasError: false, failure: undefined });
  }

  render() {
    const { children, isOps, isLoggedIn } = this.props;
    if (!this.state.hasError) return children;
    // Thrown from `render`, it reaches the next boundary further out.
    if (failureStatus(this.state.failure) !== 401) throw this.state.failure;
    if (isOps) return <Navigate replace to={RoutePath.ops.base} />;
    return <Navigate replace to={isLoggedIn ? RoutePath.customers : RoutePath.login} />;
  }
}
