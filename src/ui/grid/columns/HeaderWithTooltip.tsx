import InfoOutlined from "@mui/icons-material/InfoOutlined";
import { Explanation } from "../../text/Explanation";

/** For a column's `renderHeader`. Unlike its `description`, it shows that there is something to be told. */
export function HeaderWithTooltip({ headerName, tooltip }: { headerName: string; tooltip: string }) {
  return (
    <>
      <span className="cell-text">{headerName}</span>
      <Explanation title={tooltip}>
        <InfoOutlined role="img" aria-hidden={false} color="action" sx={{ ml: 1, fontSize: 16 }} />
      </Explanation>
    </>
  );
}
