/*
 * Turns one schema element into its component, and its children into further elements,
 * recursively. `ZintraElement` finds the record and sets up the error and loading boundaries;
 * `ResolvedElement`, inside them, registers the schema and builds the props. Changes go through
 * `useZintraChange`, first to the store and then to the host.
 */
import { memo, Suspense, useDeferredValue, useLayoutEffect, useMemo } from "react";
import { useDispatch, useSelector } from "react-redux";
import { FailsAlone } from "~/ui/feedback/FailsAlone";
import { registerZintraSchema, selectZintraData, writeZintraData, writeZintraEvents } from "../state/ZintraState";
import { useRefusableWrite } from "./dataHooks";
import type { ChangeOptions, ElementPlace, ZintraComponentRecord, ZintraElementProps, ZintraUiSchema } from "./ZintraComponentRecord";
import { useZintraContext } from "./ZintraContext";

/** The data come from outside, and React gives the whole application up over a tree that is too deep for the browser's stack. */
const MAX_DEPTH = 50;

/**
 * "" gives 0 and "children.0.children.1" gives 2.
 */
const depthOf = (path: string) => path.split("children.").length - 1;

type Props = { element: ZintraUiSchema; parent?: ElementPlace; index?: number; path?: string };

/** Draws one element and what it holds. Whatever is wrong with it costs this element only. */
export const ZintraElement = memo(function ZintraElement({ element, parent, index, path = "" }: Props) {
  const { components, logger } = useZintraContext();
  // A stable object matters here: the deferred value and the memoized children below both depend
  // on its identity.
  const latest = useMemo(() => {
    const { type, scope, on, children } = element ?? {};
    return { id: path, path, index, parent, type, scope, on, originalChildren: children };
  }, [element, parent, index, path]);
  // The deferred place may lag behind the props for one render. Type and record are both taken
  // from it, so they fit together.
  const place = useDeferredValue(latest);
  const { type } = place;

  const record = components.find(({ name }) => name === type);
  if (!record) {
    logger.error(type ? `Unable to find component for element: ${type}, @path: ${path}` : `Element type is undefined @path: ${path}`);
    logger.error(`Unable to resolve element: ${type}`);
    return null;
  }

  logger.info(`Creating element:  ${type}`);
  return (
    <FailsAlone text="This part of the screen could not be shown.">
      <Suspense fallback="...">
        <ResolvedElement place={place} record={record} />
      </Suspense>
    </FailsAlone>
  );
});

function ResolvedElement({ place, record }: { place: ElementPlace; record: ZintraComponentRecord }) {
  const { render, logger } = useZintraContext();
  const dispatch = useDispatch();
  const { path, scope } = place;
  // Thrown inside the boundary of this element, so the levels above it stay on screen.
  if (depthOf(path) > MAX_DEPTH) throw new Error(`The screen is nested too deeply @path: ${path}`);
  const onChange = useZintraChange(scope);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each place, whoever listens to the log
  useLayoutEffect(() => {
    const { name, schema, data } = record;
    // Without a schema or a scope there is nothing to register.
    if (!schema || !scope) return;
    logger.state(`Registering component schema: ${name} at ${scope}`);
    dispatch(registerZintraSchema({ name, schema, data, path, scope }));
  }, [record, path, scope]);

  // Keeping the same child elements lets the memoized `ZintraElement` skip them when this one
  // redraws because the store changed.
  const children = useMemo(
    () =>
      place.originalChildren?.map((child, position) => {
        const key = `${place.type}_${child?.type}_${position}`;
        // The root's empty path adds no leading dot: its first child is "children.0", whose second
        // child is "children.0.children.1".
        const childPath = `${place.path && `${place.path}.`}children.${position}`;
        // The index is inherited, not the child's own position. A field deep below sidebar entry 2
        // thus still reads entry 2 of its list.
        return <ZintraElement key={key} element={child} parent={place} index={place.index} path={childPath} />;
      }),
    [place],
  );

  const props: ZintraElementProps = {
    ...place,
    onChange,
    componentMatchParams: record,
    isRoot: path === "",
    ...(children && { children }),
  };
  return render ? render(record.component, props) : <record.component {...props} />;
}

function useZintraChange(scope: ZintraUiSchema["scope"]) {
  const { autoSync, logger, onChange } = useZintraContext();
  const data = useSelector(selectZintraData);
  const write = useRefusableWrite();

  return (value: unknown, given?: string, { state, updateStore = true, preventRootEmitter = false }: ChangeOptions = {}) => {
    // A scope may also be a record of pointers. That names no single target, so without a given
    // pointer the change is logged and dropped.
    const pointer = given ?? scope;
    if (typeof pointer !== "string") return logger.error("We failed trying to find the data pointer to update");

    if (autoSync && updateStore) {
      // A refused write ends here, so the host never hears of a change that the store did not
      // take.
      if (!write(state ? writeZintraEvents({ value, scope: pointer, state }) : writeZintraData({ scope: pointer, data: value }))) return;
      logger.state(`Updating data ${state ? "with events " : ""}at ${pointer} - ${value}`);
    }
    if (!preventRootEmitter) onChange?.(value, pointer, data);
  };
}
