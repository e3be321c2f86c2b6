CREATE FUNCTION remind(days int) RETURNS int AS $$
DECLARE
  sent int := 0;
BEGIN
  FOR due IN SELECT o.id, c.email AS address FROM orders o JOIN customers c ON c.id = o.customer_id LOOP
    INSERT INTO reminders (order_id, address) VALUES (due.id, due.|);
    sent := sent + 1;
  END LOOP;
  RETURN sent;
END
$$ LANGUAGE plpgsql;
