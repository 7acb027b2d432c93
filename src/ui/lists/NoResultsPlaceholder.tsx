/*
 * Gives lists without matches one fixed message that takes no props.
 */
import { Placeholder } from "../page/Placeholder";

export function NoResultsPlaceholder() {
  return <Placeholder icon="search" title="No Results" description="No results found. Please try again." />;
}
