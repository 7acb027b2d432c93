import { createContext, type Dispatch, type ReactNode, type SetStateAction, use, useEffect, useMemo, useState } from "react";

/** One of several sibling pages. `dataType` is the path segment that they all stand under. */
export type BreadcrumbChoice = { id: string; name: string; dataType: string };

type Breadcrumbs = {
  /** The names that pages have given to segments of their paths. */
  breadcrumbIDs: Record<string, string>;
  setBreadcrumbIDs: Dispatch<SetStateAction<Record<string, string>>>;
  breadcrumbSelectIDs: BreadcrumbChoice[];
  setBreadcrumbSelectIDs: Dispatch<SetStateAction<BreadcrumbChoice[]>>;
  /** Tabs of the open page whose segments are known only from its record. */
  thirdPartyBreadcrumbIDs: string[];
  setThirdPartyBreadcrumbIDs: Dispatch<SetStateAction<string[]>>;
};

export const BreadcrumbContext = createContext<Breadcrumbs>({
  breadcrumbIDs: {},
  setBreadcrumbIDs: () => {},
  breadcrumbSelectIDs: [],
  setBreadcrumbSelectIDs: () => {},
  thirdPartyBreadcrumbIDs: [],
  setThirdPartyBreadcrumbIDs: () => {},
});

export function BreadcrumbProvider({ children }: { children: ReactNode }) {
  const [breadcrumbIDs, setBreadcrumbIDs] = useState<Record<string, string>>({});
  const [breadcrumbSelectIDs, setBreadcrumbSelectIDs] = useState<BreadcrumbChoice[]>([]);
  const [thirdPartyBreadcrumbIDs, setThirdPartyBreadcrumbIDs] = useState<string[]>([]);
  const breadcrumbs = useMemo(
    () => ({
      breadcrumbIDs,
      setBreadcrumbIDs,
      breadcrumbSelectIDs,
      setBreadcrumbSelectIDs,
      thirdPartyBreadcrumbIDs,
      setThirdPartyBreadcrumbIDs,
    }),
    [breadcrumbIDs, breadcrumbSelectIDs, thirdPartyBreadcrumbIDs],
  );
  return <BreadcrumbContext value={breadcrumbs}>{children}</BreadcrumbContext>;
}

/**
 * Names a segment of the path, as soon as both are known. The name outlives the page, since the pages below it show it too.
 * A segment that means something else on the next record (a radio's number) needs `forgetOnLeaving`.
 */
export function useBreadcrumbName(segment: string | undefined, name: string | undefined, { forgetOnLeaving = false } = {}) {
  const { setBreadcrumbIDs } = use(BreadcrumbContext);
  useEffect(() => {
    if (!segment || !name) return;
    setBreadcrumbIDs((names) => (names[segment] === name ? names : { ...names, [segment]: name }));
    if (forgetOnLeaving) return () => setBreadcrumbIDs(({ [segment]: _forgotten, ...others }) => others);
  }, [segment, name, forgetOnLeaving, setBreadcrumbIDs]);
}

const sameChoices = (one: BreadcrumbChoice[], other: BreadcrumbChoice[]) =>
  one.length === other.length && one.every(({ id, name }, index) => id === other[index].id && name === other[index].name);

/** Replaces the pages that a narrow window offers for the segment after `dataType`. The list may be built anew at every render. */
export function useBreadcrumbChoices(dataType: string, choices: readonly { id: string; name: string }[]) {
  const { setBreadcrumbSelectIDs } = use(BreadcrumbContext);
  useEffect(() => {
    const wanted = choices.map(({ id, name }) => ({ id, name, dataType }));
    setBreadcrumbSelectIDs((all) => {
      const current = all.filter((choice) => choice.dataType === dataType);
      return sameChoices(current, wanted) ? all : [...wanted, ...all.filter((choice) => choice.dataType !== dataType)];
    });
  }, [dataType, choices, setBreadcrumbSelectIDs]);
}

/** Tells the trail that these segments are tabs of the open page and not pages below it. */
export function useBreadcrumbTabs(segments: readonly string[]) {
  const { setThirdPartyBreadcrumbIDs } = use(BreadcrumbContext);
  const joined = segments.join("/");
  useEffect(() => {
    if (joined) setThirdPartyBreadcrumbIDs((known) => [...new Set([...known, ...joined.split("/")])]);
  }, [joined, setThirdPartyBreadcrumbIDs]);
}
