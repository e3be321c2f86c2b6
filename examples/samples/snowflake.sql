CREATE OR REPLACE PROCEDURE load_visits(since DATE) RETURNS INTEGER LANGUAGE SQL AS
$$
DECLARE
  loaded INTEGER DEFAULT 0;
BEGIN
  INSERT INTO visits
  SELECT e.payload:user.id::int, e.seen_at FROM raw.events e
  QUALIFY ROW_NUMBER() OVER (PARTITION BY e.session ORDER BY |) = 1;
  RETURN loaded;
END;
$$;
