import { type ComponentType, type ReactNode, useState } from "react";
import { Navigate, type RouteObject, useLocation, useRoutes } from "react-router";
import { ErrorBoundaryReporter } from "./ErrorBoundaryReporter";
import { LoadingScreen } from "./LoadingScreen";
import { RouteErrorFallback } from "./RouteErrorFallback";
import { ScreenSuspense } from "./ScreenSuspense";
import { useRouteBase } from "./useRouteBase";

/** `path` is relative to the enclosing route, empty for that route itself, and ends in "/*" when the element has routes of its own. */
export type RouteConfigEntry = { path: string; element?: ReactNode; subPaths?: RouteConfigEntry[] };

type Props = {
  config: RouteConfigEntry[];
  /** Where an unknown path leads, with the location it came `from` in the navigation state. */
  fallbackRoute?: string;
  /** Whether `fallbackRoute` lies below the enclosing route; otherwise it is taken as it is. */
  isRoot?: boolean;
  suspenseFallback?: ReactNode;
  ErrorFallback?: ComponentType<{ error?: string }>;
};

/** An area's routes, with its own waiting view and its own error fallback, so that the frame around it keeps working. */
export function GeneratedRoutes({
  config,
  fallbackRoute,
  isRoot = true,
  suspenseFallback = <LoadingScreen />,
  ErrorFallback = RouteErrorFallback,
}: Props) {
  const { pathname } = useLocation();
  const base = useRouteBase();
  const [failure, setFailure] = useState<{ message: string; pathname: string }>();
  if (failure && failure.pathname !== pathname) setFailure(undefined);

  const fallbackPath = isRoot && fallbackRoute !== undefined ? [base, fallbackRoute].filter(Boolean).join("/") : fallbackRoute;
  const routes = useRoutes(toRoutes(config, fallbackPath === undefined ? undefined : <Redirect to={fallbackPath} />));

  return (
    <ErrorBoundaryReporter
      error={failure?.message}
      fallback={<ErrorFallback error={failure?.message} />}
      onError={(message = "Unknown error") => setFailure((first) => first ?? { message, pathname })}
    >
      <ScreenSuspense fallback={suspenseFallback}>{routes}</ScreenSuspense>
    </ErrorBoundaryReporter>
  );
}

/**
 * `GeneratedRoutes` in the form of a hook.
 * @unlinked Every frame draws `GeneratedRoutes` itself.
 */
export function useCreateRoutes(
  config: RouteConfigEntry[],
  fallbackRoute?: string,
  isRoot?: boolean,
  suspenseFallback?: ReactNode,
  ErrorFallback?: Props["ErrorFallback"],
) {
  return <GeneratedRoutes {...{ config, fallbackRoute, isRoot, suspenseFallback, ErrorFallback }} />;
}

function toRoutes(config: RouteConfigEntry[], catchAll: ReactNode): RouteObject[] {
  const routes = config.map(({ path, element, subPaths }): RouteObject => {
    if (subPaths) return { path, element, children: toRoutes(subPaths, catchAll) };
    return path ? { path, element } : { index: true, element };
  });
  if (!catchAll) return routes;
  return [...routes, { path: "*", element: catchAll }];
}

function Redirect({ to }: { to: string }) {
  const from = useLocation();
  return <Navigate replace to={{ pathname: to || "/", search: from.search }} state={{ from }} />;
}
